namespace Noxel.Location.Model;

/// <summary>A vase that tips over when the player brushes against it.</summary>
[Needs(typeof(Body))]
[Needs(typeof(SoundExtensionComponent))]
public sealed class DroppingObjectModel : PrefabModel
{
    public float DroppingPower { get; private set; }

    /// <summary>How loud the vase breaks.</summary>
    public float NoizeLevel { get; private set; }
    public string SoundName { get; private set; } = "";
    public bool HasSound { get; private set; }

    /// <summary>Whether the vase stands up again after a while.</summary>
    public bool RestoreDefault { get; private set; }

    /// <summary>Seconds until the vase stands up again.</summary>
    public float RestoreTime { get; private set; }
}

/// <summary>A thing that can't be used, but has a name and a line that the player reads.</summary>
public sealed class DecorModel : InteractDistanceModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.DECOR;
}

/// <summary>A head that turns to the player while it is in <see cref="ReactTrackingState"/>.</summary>
public sealed class TrackingHeadModel : DistanceStateObjectModel
{
    public bool TrackingEnable { get; private set; }
    public ObjectState ReactTrackingState { get; private set; }

    /// <summary>The part that turns.</summary>
    public SceneObject? TrackingObject { get; set; }

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.TRACKING_HEAD;
}
