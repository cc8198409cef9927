namespace Noxel.Snapshot.Model.Location;

[TransferClass("sn.mdl.hsSnp")]
public sealed class HouseSnapshot
{
    /// <summary>The things of the house. Each comes after the thing in which it lies.</summary>
    [TransferField("obSnps")] public List<ObjectSnapshot> ObjectSnapshots { get; init => field = SavedList.Of(value); } = [];
}
