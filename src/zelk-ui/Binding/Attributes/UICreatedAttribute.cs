namespace ZelkUI.Binding.Attributes;

/// <summary>The method runs once the controller is bound, before the view has its place, with the parameters of the creation.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class UICreatedAttribute : Attribute;
