namespace Engine;

/// <summary>Names the components that the marked one needs. Those that an object lacks are added to it first.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class NeedsAttribute(params Type[] types) : System.Attribute
{
    public Type[] Types { get; } = types;
}
