namespace IoC.Exception;

/// <summary>A class was asked for while its own instance was still being built.</summary>
public sealed class IoCCircullarException(Type componentType)
    : IoCException($"Circullar dependency of class '{componentType.FullName}'")
{
    public Type ComponentType { get; } = componentType;
}
