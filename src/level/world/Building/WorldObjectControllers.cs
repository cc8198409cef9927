namespace Noxel.Location;

/// <summary>The controller class for each kind of thing. Each folder of things has a table of its own; features outside of the house add to this one.</summary>
public static class WorldObjectControllers
{
    public static IReadOnlyDictionary<WorldObjectType, ControllerData> ByType => _rows;

    private static readonly Dictionary<WorldObjectType, ControllerData> _rows = new[]
    {
        ActorControllers.Rows,
        FurnitureThings.Rows,
        LockThings.Rows,
        BoardThings.Rows,
        PumpThings.Rows,
        RitualThings.Rows,
        MovingThings.Rows,
        ToolControllers.Rows,
        PlaceControllers.Rows,
    }.SelectMany(rows => rows).ToDictionary(row => row.Type);

    public static void Add(params ControllerData[] rows)
    {
        foreach (var row in rows) _rows[row.Type] = row;
    }
}
