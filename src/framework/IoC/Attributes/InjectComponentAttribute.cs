namespace IoC.Attribute;

/// <summary>The member gets a component of its type from the same scene object, its descendants or its ancestors.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class InjectComponentAttribute(LookupContext lookup, bool optional) : System.Attribute
{
    public InjectComponentAttribute() : this(LookupContext.SIBLINGS, false)
    {
    }

    public InjectComponentAttribute(LookupContext lookup) : this(lookup, false)
    {
    }

    public InjectComponentAttribute(bool optional) : this(LookupContext.SIBLINGS, optional)
    {
    }

    public LookupContext Lookup { get; } = lookup;
    public bool Optional { get; } = optional;
}
