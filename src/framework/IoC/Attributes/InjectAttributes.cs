namespace IoC.Attribute;

/// <summary>The container fills this member, or builds the class with this constructor.</summary>
[AttributeUsage(AttributeTargets.Constructor | AttributeTargets.Parameter | AttributeTargets.Field | AttributeTargets.Property)]
public sealed class InjectAttribute(string? key = null) : System.Attribute
{
    public string? Key { get; } = key;
}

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

/// <summary>Where a component is looked for; the own scene object always comes first.</summary>
public enum LookupContext
{
    SIBLINGS = 0,
    CHILDREN = 1,
    PARENTS = 2,
}
