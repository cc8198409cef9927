namespace ZelkUI.Binding.Attributes.Method;

/// <summary>Called when the text of the input field changes.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class UIOnChangeAttribute(string? name) : UIMethodAttribute(name);
