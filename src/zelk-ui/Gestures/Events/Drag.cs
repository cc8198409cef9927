namespace ZelkCommons.Input.Gesture.Model.Gestures;

/// <summary>A movement of something in the interface; judged by where it started.</summary>
/// <param name="translation">Pixels since the previous report.</param>
public sealed class Drag(Vector2 startPoint, Vector2 currentPoint, Vector2 translation) : Gesture(startPoint)
{
    public Vector2 StartPoint => Position;
    public Vector2 CurrentPoint { get; } = currentPoint;
    public Vector2 Translation { get; } = translation;

    /// <summary>Asks the interface, unlike the form with a type, which asks the world.</summary>
    public bool IsDragged(SceneObject obj) => CheckUI(StartPoint, obj);

    public bool IsDragged<T>() where T : class => CheckComponent<T>(StartPoint);

    public float Distance() => Vector2.Distance(StartPoint, CurrentPoint);

    public bool IsFirstDragged(SceneObject? obj) => IsFirstGesture(obj);
}
