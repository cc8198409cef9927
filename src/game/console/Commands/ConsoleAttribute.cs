namespace Noxel.Console.Attributes;

/// <summary>Marks members that only the developer console uses.</summary>
[AttributeUsage(AttributeTargets.Method | AttributeTargets.Property | AttributeTargets.Field)]
public sealed class ConsoleAttribute : Attribute;
