namespace ZelkUI.Binding.Attributes.Method;

/// <summary>Called at each click on the child.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class UIOnClickAttribute(string? name) : UIMethodAttribute(name);
