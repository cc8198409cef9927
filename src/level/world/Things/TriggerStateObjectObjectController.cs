/*
 * Sets a thing off when a matching object enters its volume, and can return it to its default
 * state after a delay. OnTriggerEnter filters the objects, ReactOnObject changes the state and
 * notes the time, and OnUpdate compares that time with the clock. Init copies the settings from
 * the model, which must be a TriggerStateModel.
 */
namespace Noxel.Location;

/// <summary>A thing that something else sets off: a shelf that drops its load, a latch that a stone opens.</summary>
public class TriggerStateObjectObjectController : StateInteractObjectController
{
    public ObjectState TriggeredState { get; set; }
    public ObjectState TriggerDefaultState { get; set; }
    public bool RestoreDefault { get; set; }
    public float RestoreTime { get; set; }
    public WorldObjectType TriggeredObjectType { get; set; }
    public bool NeedCheckTriggeredObjectName { get; set; }
    public string TriggeredObjectName { get; set; } = "";

    /// <summary>When the thing was set off, in game time.</summary>
    public float ChangeTime { get; set; }

    public override void Init(StateModel model)
    {
        base.Init(model);
        var trigger = (TriggerStateModel)model;
        TriggeredState = trigger.TriggeredState;
        TriggerDefaultState = trigger.DefaultState;
        RestoreDefault = trigger.RestoreDefault;
        RestoreTime = trigger.RestoreTime;
        TriggeredObjectType = trigger.TriggeredObjectType;
        NeedCheckTriggeredObjectName = trigger.NeedCheckTriggeredObjectName;
        TriggeredObjectName = trigger.TriggeredObjectName;
    }

    /// <summary>Returning to the first state makes no noise.</summary>
    public override void DispatchNoizeLevel()
    {
        // The new state is set before the noise is requested, so ObjectState is here the state
        // just entered.
        if (ObjectState != TriggerDefaultState) base.DispatchNoizeLevel();
    }

    public void ReactOnObject()
    {
        ChangeState(Object.Name, TriggeredState);
        ChangeTime = Clock.Time;
    }

    protected override void OnUpdate()
    {
        // Set off at 10 with a RestoreTime of 3, the thing returns in the first update at 13 or
        // later. Leaving TriggeredState ends the requests.
        if (RestoreDefault && ObjectState == TriggeredState && Clock.Time >= ChangeTime + RestoreTime) ChangeState(Object.Name, TriggerDefaultState);
    }

    protected override void OnTriggerEnter(Collider other)
    {
        // An object without a PrefabModel yields null, which equals no type. Further objects don't
        // restart the delay while the thing is in TriggeredState.
        if (other.Object.Get<PrefabModel>()?.ObjectType != TriggeredObjectType || ObjectState == TriggeredState) return;
        if (!NeedCheckTriggeredObjectName || other.Object.Name == TriggeredObjectName) ReactOnObject();
    }
}
