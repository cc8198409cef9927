namespace ZelkUI.Binding.Attributes.Method;

/// <summary>Called with every touch of the screen: when it begins, or when it ends.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class UIOnAnyTouchAttribute(string? name, bool fireOnUp) : UIMethodAttribute(name)
{
    public bool FireOnUp { get; } = fireOnUp;
}
