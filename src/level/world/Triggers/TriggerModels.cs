namespace Noxel.Location.Model;

public sealed class DarkPlaceModel : PrefabModel
{
    public WorldObjectType TriggeredObjectType { get; private set; }

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.DARK_PLACE;
}

public enum TriggerType
{
    STORM = 0,
}

/// <summary>A volume that notices when objects of one kind enter or leave it.</summary>
public sealed class TriggerModel : PrefabModel
{
    public WorldObjectType TriggeredObjectType { get; private set; }
    public TriggerType TriggerType { get; private set; }
    public string TriggerId { get; private set; } = "";

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.TRIGGER;
}

/// <summary>A place that creaks or whispers when the player comes by.</summary>
public sealed class SoundTriggerModel : PrefabModel
{
    public bool PlayOnce { get; private set; }

    /// <summary>The chance that the sound is played, from 0 to 1.</summary>
    public float ProbabilityPlaySound { get; private set; }
    public string SoundPath { get; private set; } = "";

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.SOUND_TRIGGER;
}
