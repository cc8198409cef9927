using System.Globalization;

namespace Noxel.Location.Model;

/// <summary>What a template says of a thing. A thing has one model; the factory gives it the controller that fits.</summary>
public class PrefabModel : SceneComponent
{
    private static long _indexer = 1;

    public WorldObjectType ObjectType { get; set; }

    /// <summary>Things that stand in the house from the start have theirs from the house's files, the same in every run.</summary>
    public string SnapshotId { get; set; } = "";
    public string PrefabId { get; set; } = "";
    public bool Transient { get; set; }
    public bool InternalObject { get; private set; }

    /// <summary>Different for each call of a run. Another run may give the same ones.</summary>
    public static long CalculateId() => TimeUtils.Now() + ++_indexer;

    public void CalculateSnapshotId(bool ignoreAlreadyCalculated)
    {
        if (ignoreAlreadyCalculated || SnapshotId.Length == 0) SnapshotId = CalculateId().ToString(CultureInfo.InvariantCulture);
    }
}

/// <summary>A thing that the player can reach from so far.</summary>
public class InteractDistanceModel : PrefabModel
{
    public float InteractDistance { get; private set; } = 3;
}
