namespace Ovrin.Builders;

/// <summary>A point that counts one error of a type.</summary>
public sealed class ErrorBuilder : BaseBuilder<ErrorBuilder>
{
    public ErrorBuilder(OvrinClient client, string measurement, OrderedDictionary<string, string> tags, string type)
        : base(client, measurement, tags) => Tag("error_type", type).Field("value", 1);

    public ErrorBuilder Message(string message) => Field("message", message);
}
