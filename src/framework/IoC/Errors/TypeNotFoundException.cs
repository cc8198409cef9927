namespace IoC.Exception;

/// <summary>No entered scope registers the type.</summary>
public sealed class TypeNotFoundException(Type type) : NullReferenceException($"Type not found={type.FullName}")
{
    public Type Type { get; } = type;
}
