namespace ZelkUI.Binding.Attributes.Method;

/// <summary>Called with each step of a drag that began on the child.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class UIOnDragAttribute(string? name) : UIMethodAttribute(name);
