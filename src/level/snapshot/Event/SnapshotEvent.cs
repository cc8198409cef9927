namespace Noxel.Snapshot.Event;

public sealed class SnapshotEvent(string name) : GameEvent(name)
{
    /// <summary>All things of a saved game are in the house. They are not yet as they were.</summary>
    public const string OBJECTS_CREATED = "objectsCreated";
}
