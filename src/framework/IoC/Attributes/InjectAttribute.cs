namespace IoC.Attribute;

/// <summary>The container fills this member, or builds the class with this constructor.</summary>
[AttributeUsage(AttributeTargets.Constructor | AttributeTargets.Parameter | AttributeTargets.Field | AttributeTargets.Property)]
public sealed class InjectAttribute(string? key = null) : System.Attribute
{
    public string? Key { get; } = key;
}
