namespace Noxel.Location.Model;

/// <summary>A thing that changes when an object of a certain kind enters its volume.</summary>
public class TriggerStateModel : StateInteractObjectModel
{
    public ObjectState TriggeredState { get; private set; }
    public WorldObjectType TriggeredObjectType { get; private set; }
    public bool RestoreDefault { get; private set; }

    /// <summary>Seconds until the thing returns to its first state.</summary>
    public float RestoreTime { get; private set; }
    public bool NeedCheckTriggeredObjectName { get; private set; }
    public string TriggeredObjectName { get; private set; } = "";
}

/// <summary>The state that a thing takes when the player is within a distance.</summary>
public sealed class DistanceState
{
    public ObjectState NextState { get; private set; }
    public float InteractDistance { get; private set; }
}

/// <summary>A thing that changes as the player comes nearer.</summary>
public class DistanceStateObjectModel : StateModel
{
    public List<DistanceState> DistanceStates { get; private set; } = [];
}
