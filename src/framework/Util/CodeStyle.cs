namespace ZelkCommons.CodeStyle;

/// <summary>The container makes this class; no code constructs it.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class InjectableAttribute : Attribute;

/// <summary>The value arrives as a number from outside.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TransferEnumValueAttribute : Attribute;
