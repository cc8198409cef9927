namespace IoC.Attribute;

/// <summary>Where a component is looked for; the own scene object always comes first.</summary>
public enum LookupContext
{
    SIBLINGS = 0,
    CHILDREN = 1,
    PARENTS = 2,
}
