using System.Globalization;

namespace Noxel.Location.Model;

/// <summary>The settings of a thing, from its template. <see cref="LocationObjectCreateService"/> adds the controller for its kind.</summary>
public class PrefabModel : SceneComponent
{
    private static long _indexer = 1;

    public WorldObjectType ObjectType { get; set; }

    /// <summary>The id in saved games. Things that stand in the house from the start have the same id in every run, see <see cref="PlacedIds"/>.</summary>
    public string SnapshotId { get; set; } = "";
    public string PrefabId { get; set; } = "";
    public bool Transient { get; set; }
    public bool InternalObject { get; private set; }

    /// <summary>Each call returns a different id. After a restart of the game, ids may repeat.</summary>
    public static long CalculateId() => TimeUtils.Now() + ++_indexer;

    public void CalculateSnapshotId(bool ignoreAlreadyCalculated)
    {
        if (ignoreAlreadyCalculated || SnapshotId.Length == 0) SnapshotId = CalculateId().ToString(CultureInfo.InvariantCulture);
    }
}

/// <summary>A thing that the player can use from up to <see cref="InteractDistance"/> metres away.</summary>
public class InteractDistanceModel : PrefabModel
{
    public float InteractDistance { get; private set; } = 3;
}
