/*
 * Scans for aliases first, then adds serialisers for Vector3 and Quaternion only where their alias
 * is still missing, so neither is added over an existing one.
 */
namespace Noxel.Snapshot.Model;

/// <summary>Registers the records of saved games with the serialiser.</summary>
public static class SnapshotRecords
{
    public static void Register()
    {
        SerializationContext.ScanAliases();
        if (!SerializationContext.HasAlias("u.v3")) SerializationContext.AddExternal<Vector3>("u.v3", new Vector3Serializer());
        if (!SerializationContext.HasAlias("u.qt")) SerializationContext.AddExternal<Quaternion>("u.qt", new QuaternionSerializer());
    }
}
