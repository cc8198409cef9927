namespace Noxel.Location.Model;

public sealed class SpawnModel : PrefabModel
{
    /// <summary>The id by which the game data refers to the place.</summary>
    public string ContainerSpawnId { get; private set; } = "";

    /// <summary>The free height above the place, in metres.</summary>
    public float Room { get; private set; } = float.MaxValue;

    /// <summary>How long a thing may be that lies there, in metres. Beyond, it would stick in a bowl or a lamp.</summary>
    public float Length { get; private set; } = float.MaxValue;

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.SPAWN;
}
