namespace ZelkUI.Binding.Attributes.Method;

/// <summary>Called with a swipe that began on the child.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class UIOnSwipeAttribute(string? name) : UIMethodAttribute(name);
