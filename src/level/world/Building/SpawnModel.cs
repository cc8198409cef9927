namespace Noxel.Location.Model;

public sealed class SpawnModel : PrefabModel
{
    /// <summary>Data names the place by it.</summary>
    public string ContainerSpawnId { get; private set; } = "";

    /// <summary>Free metres above it.</summary>
    public float Room { get; private set; } = float.MaxValue;

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.SPAWN;
}
