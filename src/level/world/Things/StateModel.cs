namespace Noxel.Location.Model;

/// <summary>A thing that changes between states.</summary>
public class StateModel : InteractDistanceModel
{
    /// <summary>The id by which quests, hints and other things refer to this one. Empty if none of them does.</summary>
    public string ObjectId { get; private set; } = "";

    /// <summary>How loud each change of state is.</summary>
    public float NoizeLevel { get; private set; }

    /// <summary>Whether the thing can't be selected any more once it is in its last state.</summary>
    public bool NeedToDisableAfterUse { get; private set; }

    /// <summary>The state in which the thing begins. If its template names none, the game's data give the one for this kind of thing.</summary>
    public ObjectState DefaultState { get; private set; }

    public List<Transition> Transitions { get; } = [];

    public void Init(ObjectState defaultState)
    {
        if (DefaultState == ObjectState.NONE) DefaultState = defaultState;
    }

    public void AddTransition(ObjectState from, ObjectState to, TransitionType type) => Transitions.Add(Transition.Create(type, from, to));
}
