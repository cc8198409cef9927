namespace Noxel.Location.Model;

/// <summary>A vase that falls over when the player brushes it.</summary>
[Needs(typeof(Body))]
[Needs(typeof(SoundExtensionComponent))]
public sealed class DroppingObjectModel : PrefabModel
{
    public float DroppingPower { get; private set; }

    /// <summary>How loud it falls.</summary>
    public float NoizeLevel { get; private set; }
    public string SoundName { get; private set; } = "";
    public bool HasSound { get; private set; }

    /// <summary>Stands again after a while.</summary>
    public bool RestoreDefault { get; private set; }

    /// <summary>Seconds.</summary>
    public float RestoreTime { get; private set; }
}

/// <summary>Does nothing, but has a name and a line.</summary>
public sealed class DecorModel : InteractDistanceModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.DECOR;
}

/// <summary>A head that follows the player while it is in the right state.</summary>
public sealed class TrackingHeadModel : DistanceStateObjectModel
{
    public bool TrackingEnable { get; private set; }
    public ObjectState ReactTrackingState { get; private set; }

    /// <summary>The part that turns.</summary>
    public SceneObject? TrackingObject { get; set; }

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.TRACKING_HEAD;
}
