namespace Noxel.Location;

/// <summary>Says what to create in the house, and where.</summary>
public sealed class LocationObject
{
    public string PrefabId { get; private set; } = "";
    public Position? Position { get; private set; }

    /// <summary>The parent of the new thing. Null puts it right below the house.</summary>
    public SceneObject? Container { get; private set; }
    public bool WorldPositionStays { get; private set; }

    /// <summary>If empty, the thing gets a new id.</summary>
    public string SnapshotId { get; private set; } = "";

    /// <summary>Whether parts of the template are things, too, with ids and controllers of their own.</summary>
    public bool RunChild { get; private set; }

    public sealed class LocationObjectBuilder
    {
        private readonly LocationObject _locationObject = new();

        public static LocationObjectBuilder Create() => new();

        public LocationObjectBuilder SetPrefabId(string prefabId) => With(() => _locationObject.PrefabId = prefabId);

        public LocationObjectBuilder SetContainer(SceneObject? container) => With(() => _locationObject.Container = container);

        public LocationObjectBuilder SetPosition(Position? position) => With(() => _locationObject.Position = position);

        public LocationObjectBuilder SetWorldPosition(bool stays) => With(() => _locationObject.WorldPositionStays = stays);

        public LocationObjectBuilder SetSnapshotId(string snapshotId) => With(() => _locationObject.SnapshotId = snapshotId);

        public LocationObjectBuilder SetRunChild(bool runChild) => With(() => _locationObject.RunChild = runChild);

        public LocationObject Build() => _locationObject;

        private LocationObjectBuilder With(Action set)
        {
            set();
            return this;
        }
    }
}

/// <summary>A loaded template that waits to be placed.</summary>
public sealed record SpawnData(PrefabModel Prefab, string PrefabId);
