namespace Engine;

/// <summary>When the marked component is added to an object, those of these components that the object lacks are added first.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class NeedsAttribute(params Type[] types) : System.Attribute
{
    public Type[] Types { get; } = types;
}
