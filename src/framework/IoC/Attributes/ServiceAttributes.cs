namespace IoC.Attribute;

/// <summary>Lets <see cref="IoC.AnnotationModule"/> register the class as a singleton.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ServiceAttribute(ScopeType scope, Type? interfaceType, string? key) : System.Attribute
{
    public ScopeType Scope { get; } = scope;
    public Type? Interface { get; } = interfaceType;
    public string? Key { get; } = key;
}

/// <summary>Lets <see cref="IoC.AnnotationModule"/> register the class as a singleton of each screen.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ComponentAttribute(Type parent, Type interfaceType) : System.Attribute
{
    public Type Parent { get; } = parent;
    public Type Interface { get; } = interfaceType;
}
