namespace ZelkCommons.Input.Gesture.Model.Gestures;

/// <param name="rotationDelta">Radians since the previous report.</param>
public sealed class Rotate(Vector2 position, float rotationDelta) : Gesture(position)
{
    public float RotationDelta { get; } = rotationDelta;
    public RotateDirection Direction => RotationDelta > 0 ? RotateDirection.CW : RotateDirection.CCW;

    public bool IsRotated(SceneObject obj) => CheckGameObject(Position, obj);

    public bool IsUIRotated(SceneObject obj) => CheckUI(Position, obj);

    public bool IsRotated<T>() where T : class => CheckComponent<T>(Position);

    public bool IsFirstRotated(SceneObject? obj) => IsFirstGesture(obj);
}
