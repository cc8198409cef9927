namespace Noxel.Location;

/// <summary>One step that a thing may take.</summary>
public sealed record Transition(TransitionType TransitionType, ObjectState From, ObjectState To)
{
    public static Transition Create(TransitionType type, ObjectState from, ObjectState to) => new(type, from, to);

    /// <summary>No state stands for any.</summary>
    public bool IsAccepted(ObjectState from, ObjectState to) =>
        (from == ObjectState.NONE || from == From) && (to == ObjectState.NONE || to == To);
}
