/*
 * Adds no members; naming itself as TBuilder keeps chained calls typed as PointBuilder.
 */
namespace Ovrin.Builders;

public sealed class PointBuilder(OvrinClient client, string measurement, OrderedDictionary<string, string> tags)
    : BaseBuilder<PointBuilder>(client, measurement, tags);
