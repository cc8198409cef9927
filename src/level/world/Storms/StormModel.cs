namespace Noxel.Location.Model;

/// <summary>Lightning behind a window, from time to time while the player is in its area.</summary>
public sealed class StormModel : StateModel
{
    /// <summary>The id of the trigger that marks the storm's area.</summary>
    public string StormId { get; private set; } = "";
    public ObjectState OnState { get; private set; }

    /// <summary>The whole seconds between two tries: at least the lower bound, and less than the upper one.</summary>
    public int LowerBoundTimeout { get; private set; } = 13;
    public int UpperBoundTimeout { get; private set; } = 30;

    /// <summary>The chance that lightning strikes at a try, from 0 to 1.</summary>
    public float ProbabilityTurnOnStorm { get; private set; } = 0.8f;

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.STORM;
}
