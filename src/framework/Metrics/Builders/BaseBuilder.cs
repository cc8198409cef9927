/*
 * Tag and Field overwrite an earlier value of the same name, and Send builds the point and passes
 * it to the client.
 */
namespace Ovrin.Builders;

/// <summary>Collects the tags and fields of one point.</summary>
public abstract class BaseBuilder<TBuilder>(OvrinClient client, string measurement, OrderedDictionary<string, string> tags)
    where TBuilder : BaseBuilder<TBuilder>
{
    private readonly OrderedDictionary<string, object?> _fields = [];

    public TBuilder Tag(string name, string value)
    {
        tags[name] = value;
        // Holds only if a subclass names itself as TBuilder; otherwise the cast throws.
        return (TBuilder)this;
    }

    public TBuilder Field(string name, object? value)
    {
        _fields[name] = value;
        return (TBuilder)this;
    }

    /// <summary>
    /// The point shares both dictionaries, so later changes to the builder show in it.
    /// </summary>
    public Point Build() => new(measurement, _fields, tags);

    public void Send() => client.Send(Build());
}
