namespace Noxel.Location.Model;

public sealed class SpawnModel : PrefabModel
{
    /// <summary>The id by which the game data refers to the place.</summary>
    public string ContainerSpawnId { get; private set; } = "";

    /// <summary>The free height above the place, in metres.</summary>
    public float Room { get; private set; } = float.MaxValue;

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.SPAWN;
}
