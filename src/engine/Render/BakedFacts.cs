using System.Text.Json;

namespace Engine;

/// <summary>
/// What the light baking notes beside a lightmap's picture, as JSON: for each channel the lamp's name and the colour of
/// its light, and the light at points of the room for things that move.
/// </summary>
internal sealed record BakedFacts(BakedFacts.Group[] Groups, BakedFacts.Grid? Probes)
{
    private static readonly JsonSerializerOptions _style = new(JsonSerializerDefaults.Web);

    public sealed record Group(string Name, float[] Color)
    {
        public Vector3 Light => new(Color[0], Color[1], Color[2]);
    }

    /// <param name="Low">The first point, in the space of the house that the room belongs to.</param>
    /// <param name="Light">
    /// At each point the light that comes from +x, -x, +y, -y, +z and -z, with one value for each of the four groups, coded
    /// as in the picture. Of the points' places x runs fastest, then z, then y.
    /// </param>
    public sealed record Grid(float[] Low, float[] Step, int[] Count, int[] Light);

    public static BakedFacts Read(string json)
    {
        var facts = JsonSerializer.Deserialize<BakedFacts>(json, _style);
        if (facts?.Groups is not { Length: <= 4 } groups || groups.Any(group => group is not { Name: not null, Color.Length: 3 }))
            throw new FormatException("The notes on baked light lack their groups.");
        if (facts.Probes is { } grid && (grid.Low?.Length != 3 || grid.Step?.Length != 3 || grid.Count?.Length != 3
            || grid.Light?.Length != grid.Count[0] * grid.Count[1] * grid.Count[2] * ProbeGrid.Sides * 4))
            throw new FormatException("The notes on baked light have probes that don't fit their grid.");
        return facts;
    }
}
