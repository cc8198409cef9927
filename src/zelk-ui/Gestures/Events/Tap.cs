namespace ZelkCommons.Input.Gesture.Model.Gestures;

public sealed class Tap(Vector2 position) : Gesture(position)
{
    public bool IsUITapped(SceneObject obj) => CheckUI(Position, obj);

    public bool IsTapped(SceneObject obj) => CheckGameObject(Position, obj);

    public bool IsTapped<T>() where T : class => CheckComponent<T>(Position);

    public bool IsFirstTapped(SceneObject? obj, bool worldOnly = false) => IsFirstGesture(obj, worldOnly);
}
