namespace Noxel.Location.Model;

/// <summary>A thing that changes between states.</summary>
public class StateModel : InteractDistanceModel
{
    /// <summary>What quests and hints call it; empty for those that nobody asks for.</summary>
    public string ObjectId { get; private set; } = "";

    /// <summary>How loud each change is.</summary>
    public float NoizeLevel { get; private set; }

    /// <summary>Nobody can select it any more once it is in its last state.</summary>
    public bool NeedToDisableAfterUse { get; private set; }

    /// <summary>Without one, the kind's own.</summary>
    public ObjectState DefaultState { get; private set; }

    public List<Transition> Transitions { get; } = [];

    public void Init(ObjectState defaultState)
    {
        if (DefaultState == ObjectState.NONE) DefaultState = defaultState;
    }

    public void AddTransition(ObjectState from, ObjectState to, TransitionType type) => Transitions.Add(Transition.Create(type, from, to));
}
