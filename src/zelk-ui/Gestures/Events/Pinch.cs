namespace ZelkCommons.Input.Gesture.Model.Gestures;

/// <param name="delta">By how much the fingers came together, in inches.</param>
public sealed class Pinch(Vector2 position, float delta) : Gesture(position)
{
    public float Delta { get; } = delta;

    public bool IsPinched(SceneObject obj) => CheckGameObject(Position, obj);

    public bool IsUIPinched(SceneObject obj) => CheckUI(Position, obj);

    public bool IsPinched<T>() where T : class => CheckComponent<T>(Position);

    public bool IsFirstPinched(SceneObject? obj) => IsFirstGesture(obj);
}
