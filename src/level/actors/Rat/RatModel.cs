namespace Noxel.Monster;

public sealed class RatModel : StateModel
{
    /// <summary>What it keeps blocked while it lives.</summary>
    public SceneObject? BlockedObstacles { get; private set; }

    /// <summary>The food that is seen in the dish.</summary>
    public SceneObject? RatFood { get; private set; }

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.RAT;
}
