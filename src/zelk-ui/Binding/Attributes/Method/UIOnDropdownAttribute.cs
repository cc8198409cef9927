namespace ZelkUI.Binding.Attributes.Method;

/// <summary>Called with the index of the option that was chosen.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class UIOnDropdownAttribute(string? name) : UIMethodAttribute(name);
