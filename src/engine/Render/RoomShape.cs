namespace Engine;

/// <summary>
/// The space of a room. Rooms that no <see cref="RoomOpening"/> shows are not drawn: neither what lies below their object
/// nor anything that has come into them.
/// </summary>
public class RoomShape : SceneComponent
{
    /// <summary>Boxes in the space of this object that make up the room.</summary>
    public List<Bounds> Areas { get; set; } = [];

    public bool Contains(Vector3 point)
    {
        var local = Transform.ToLocal(point);
        foreach (var area in Areas)
        {
            if (area.Contains(local)) return true;
        }
        return false;
    }

    /// <summary>The object must not be turned, so that boxes stay boxes.</summary>
    internal bool Touches(Bounds world)
    {
        var place = Transform.Position;
        foreach (var area in Areas)
        {
            if (new Bounds(area.Min + place, area.Max + place).Overlaps(world)) return true;
        }
        return false;
    }

    internal override void OnRunning(bool running) => DrawSystem.Current?.Rooms.Change(this, running);
}
