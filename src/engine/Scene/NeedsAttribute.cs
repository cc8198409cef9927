namespace Engine;

/// <summary>Adding the marked component puts a missing one of these types on the object first.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class NeedsAttribute(params Type[] types) : System.Attribute
{
    public Type[] Types { get; } = types;
}
