namespace Noxel.Snapshot.Event;

public sealed class SnapshotEvent(string name) : GameEvent(name)
{
    /// <summary>All things of a saved game are in the house, but not yet in their saved states.</summary>
    public const string OBJECTS_CREATED = "objectsCreated";
}
