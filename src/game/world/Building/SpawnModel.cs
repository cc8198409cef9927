namespace Noxel.Location.Model;

public sealed class SpawnModel : PrefabModel
{
    /// <summary>Data names the place by it.</summary>
    public string ContainerSpawnId { get; private set; } = "";

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.SPAWN;
}
