namespace ZelkUI.Binding.Attributes.Method;

/// <summary>Called with the <c>TabElement</c> that was selected in the tab group.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class UIOnTabAttribute(string? name) : UIMethodAttribute(name);
