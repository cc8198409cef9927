namespace Noxel.Snapshot.Model.Location;

[TransferClass("sn.mdl.hsSnp")]
public sealed class HouseSnapshot
{
    /// <summary>Parents before what lies in them.</summary>
    [TransferField("obSnps")] public List<ObjectSnapshot> ObjectSnapshots { get; init => field = SavedList.Of(value); } = [];
}
