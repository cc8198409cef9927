namespace Noxel.Monster;

public sealed class RatModel : StateModel
{
    /// <summary>The obstacle that blocks the way until the rat leaves its place or dies.</summary>
    public SceneObject? BlockedObstacles { get; private set; }

    /// <summary>The food that is seen in the dish.</summary>
    public SceneObject? RatFood { get; private set; }

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.RAT;
}
