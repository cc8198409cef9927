namespace IoC.Exception;

public class IoCException(string message, System.Exception? innerException = null) : System.Exception(message, innerException);

/// <summary>A class was asked for while its own instance was still being built.</summary>
public sealed class IoCCircullarException(Type componentType)
    : IoCException($"Circullar dependency of class '{componentType.FullName}'")
{
    public Type ComponentType { get; } = componentType;
}

/// <summary>No entered scope registers the type.</summary>
public sealed class TypeNotFoundException(Type type) : NullReferenceException($"Type not found={type.FullName}")
{
    public Type Type { get; } = type;
}
