namespace ZelkUI.Binding.Attributes;

/// <summary>
/// Marks the method that is called, with the parameters of the creation, when the controller is bound. The view is not in its
/// container yet.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class UICreatedAttribute : Attribute;
