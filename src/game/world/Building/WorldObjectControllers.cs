using Noxel.Christmas;
using Noxel.Location.Model;

namespace Noxel.Location;

/// <summary>The controllers of all kinds of things. Each folder of things brings its own rows.</summary>
internal static class WorldObjectControllers
{
    public static IReadOnlyDictionary<WorldObjectType, ControllerData> ByType { get; } = new[]
    {
        ActorControllers.Rows,
        ThingControllers.Rows,
        ToolControllers.Rows,
        PlaceControllers.Rows,
        SeasonControllers.Rows,
    }.SelectMany(rows => rows).ToDictionary(row => row.Type);
}
