namespace ZelkCommons.Input.Gesture.Model.Gestures;

/// <summary>A movement in the world; judged by where it started.</summary>
/// <param name="translation">Pixels since the previous report.</param>
public sealed class Pan(Vector2 startPoint, Vector2 currentPoint, Vector2 translation) : Gesture(startPoint)
{
    public Vector2 StartPoint => Position;
    public Vector2 CurrentPoint { get; } = currentPoint;
    public Vector2 Translation { get; } = translation;

    public bool IsPanned(SceneObject obj) => CheckGameObject(StartPoint, obj);

    public bool IsUIPanned(SceneObject obj) => CheckUI(StartPoint, obj);

    public bool IsPanned<T>() where T : class => CheckComponent<T>(StartPoint);

    public float Distance() => Vector2.Distance(StartPoint, CurrentPoint);

    public bool IsFirstPanned(SceneObject? obj) => IsFirstGesture(obj);
}
