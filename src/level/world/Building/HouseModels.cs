namespace Noxel.Location.Model;

/// <summary>What one walks on. The ear knows rooms by it.</summary>
public enum FloorKind
{
    PARQUET = 0,
    CARPET = 1,
    PLANKS = 2,
    TILES = 3,
    STONE = 4,
}

/// <summary>The room of all that lies below. Hints name it.</summary>
public sealed class RoomPrefabModel : SceneComponent
{
    public string RoomId { get; private set; } = "";
    public FloorKind Floor { get; private set; }
}

/// <summary>Tells one house from another: a saved game fits only the one it was saved in.</summary>
public sealed class PrefabHouseModel : SceneComponent
{
    private string? _version;

    public string Version
    {
        get => _version ??= HouseVersion.Of(Object);
        set => _version = value;
    }

    /// <summary>Before the game puts more things into the house.</summary>
    public void Fix() => _version = Version;
}
