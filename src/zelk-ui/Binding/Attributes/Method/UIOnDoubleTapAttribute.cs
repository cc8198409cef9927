namespace ZelkUI.Binding.Attributes.Method;

/// <summary>Called at a double tap on the child.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class UIOnDoubleTapAttribute(string? name) : UIMethodAttribute(name);
