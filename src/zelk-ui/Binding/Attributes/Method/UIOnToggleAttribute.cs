namespace ZelkUI.Binding.Attributes.Method;

/// <summary>Called with the state of the switch when it was switched.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class UIOnToggleAttribute(string? name) : UIMethodAttribute(name);
