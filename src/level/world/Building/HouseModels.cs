namespace Noxel.Location.Model;

/// <summary>What the floor of a room is made of. The steps of player and monster sound accordingly, so that rooms can be told apart by ear.</summary>
public enum FloorKind
{
    PARQUET = 0,
    CARPET = 1,
    PLANKS = 2,
    TILES = 3,
    STONE = 4,
}

/// <summary>Marks an object as a room: everything below the object belongs to it. Hints use the room's name.</summary>
public sealed class RoomPrefabModel : SceneComponent
{
    public string RoomId { get; private set; } = "";
    public FloorKind Floor { get; private set; }
}

/// <summary>Holds the version of the house. A saved game fits only the version in which it was saved.</summary>
public sealed class PrefabHouseModel : SceneComponent
{
    private string? _version;

    public string Version
    {
        get => _version ??= HouseVersion.Of(Object);
        set => _version = value;
    }

    /// <summary>Calculates the version. This must be called before the game puts more things into the house, since they would change it.</summary>
    public void Fix() => _version = Version;
}
