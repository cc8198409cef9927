namespace ZelkUI.Binding.Attributes.Method;

/// <summary>Called with the end of a drag that began on the child.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class UIOnDragCompleteAttribute(string? name) : UIMethodAttribute(name);
