namespace Noxel.Location;

/// <summary>One change of state that a thing allows.</summary>
public sealed record Transition(TransitionType TransitionType, ObjectState From, ObjectState To)
{
    public static Transition Create(TransitionType type, ObjectState from, ObjectState to) => new(type, from, to);

    /// <summary>NONE stands for any state.</summary>
    public bool IsAccepted(ObjectState from, ObjectState to) =>
        (from == ObjectState.NONE || from == From) && (to == ObjectState.NONE || to == To);
}
