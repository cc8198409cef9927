namespace Noxel.Core.Service;

/// <summary>Only the developer console calls this method.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ConsoleOnlyAttribute : Attribute;
