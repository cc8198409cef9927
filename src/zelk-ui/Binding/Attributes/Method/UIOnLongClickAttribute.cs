namespace ZelkUI.Binding.Attributes.Method;

/// <summary>Called when the child was pressed for long.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class UIOnLongClickAttribute(string? name) : UIMethodAttribute(name);
