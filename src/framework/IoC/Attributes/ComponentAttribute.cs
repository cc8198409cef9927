namespace IoC.Attribute;

/// <summary>Lets <see cref="IoC.AnnotationModule"/> register the class as a singleton of each screen.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ComponentAttribute(Type parent, Type interfaceType) : System.Attribute
{
    public Type Parent { get; } = parent;
    public Type Interface { get; } = interfaceType;
}
