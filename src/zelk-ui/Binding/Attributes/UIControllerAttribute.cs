namespace ZelkUI.Binding.Attributes;

/// <summary>
/// Makes a scene component the controller of a view. The name is that of the view's template, or of a child when the
/// controller only sits inside other templates.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class UIControllerAttribute(string prefab) : Attribute
{
    public string Prefab { get; } = prefab;
}
