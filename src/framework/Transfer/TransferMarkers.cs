namespace Vantor.Qor.Client.Attributes;

/// <summary>Gives a class its alias in the format.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class TransferClass(string alias) : System.Attribute
{
    public string Alias { get; } = alias;
}

/// <summary>Marks a member that is written, under its own name or the given one.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class TransferField(string? field = null) : System.Attribute
{
    public string? Field { get; } = field;
}

/// <summary>Marks the constructor that builds the record when it is read, with the transfer names of its arguments.</summary>
[AttributeUsage(AttributeTargets.Constructor)]
public sealed class TransferInit(params string[] values) : System.Attribute
{
    public string[] Values { get; } = values;
}
