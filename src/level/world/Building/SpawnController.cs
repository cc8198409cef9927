namespace Noxel.Location;

/// <summary>A place where the game may put a thing.</summary>
public sealed class SpawnController : WorldObjectController<SpawnModel>
{
    /// <summary>Whether something lies there already.</summary>
    public bool Occupied { get; set; }
    public string ContainerSpawnId => Model.ContainerSpawnId;
    public float Room => Model.Room;
    public float Length => Model.Length;

    public override void Init(SpawnModel model)
    {
        base.Init(model);
        SaltName();
    }

    public bool IsTagEqual(string comparedTag) => string.Equals(Object.Tag, comparedTag, StringComparison.CurrentCultureIgnoreCase);
}
