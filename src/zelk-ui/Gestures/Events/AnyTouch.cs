namespace ZelkCommons.Input.Gesture.Model.Gestures;

/// <param name="isGestureBegin">The touch goes down; otherwise it ends.</param>
public sealed class AnyTouch(Vector2 position, bool isGestureBegin) : Gesture(position)
{
    public bool IsGestureBegin { get; } = isGestureBegin;

    public bool IsUITouched(SceneObject obj) => CheckUI(Position, obj);

    /// <summary>Objects of the same names count, too.</summary>
    public bool IsUITouched(IReadOnlyList<SceneObject> objs) => CheckUI(Position, objs);

    public bool IsFirstTapped(SceneObject? obj, bool worldOnly = false) => IsFirstGesture(obj, worldOnly);
}
