namespace Engine;

/// <summary>
/// The space of a room. What is in a room that no <see cref="RoomOpening"/> shows isn't drawn: neither the objects below
/// this one nor things that have moved into the room.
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

    /// <summary>Only right for rooms whose object isn't turned.</summary>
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
