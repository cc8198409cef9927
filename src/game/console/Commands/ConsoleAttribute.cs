namespace Noxel.Console.Attributes;

/// <summary>Marks what is there for the console only.</summary>
[AttributeUsage(AttributeTargets.Method | AttributeTargets.Property | AttributeTargets.Field)]
public sealed class ConsoleAttribute : Attribute;
