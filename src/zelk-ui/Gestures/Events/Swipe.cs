namespace ZelkCommons.Input.Gesture.Model.Gestures;

/// <summary>Has at most one of its two directions.</summary>
public sealed class Swipe(Vector2 startPoint, Vector2 endPoint, HorizontalSwipeDirection horizontalDirection, VerticalSwipeDirection verticalDirection)
    : Gesture(startPoint)
{
    public bool IsSwiped(SceneObject obj) => CheckGameObject(Position, obj);

    public bool IsSwiped<T>() where T : class => CheckComponent<T>(Position);

    public bool IsUISwiped(SceneObject obj) => CheckUI(Position, obj);

    public float Distance() => Vector2.Distance(Position, endPoint);

    public bool Check(HorizontalSwipeDirection direction) => horizontalDirection == direction;

    public bool Check(VerticalSwipeDirection direction) => verticalDirection == direction;

    public bool IsFirstSwiped(SceneObject? obj) => IsFirstGesture(obj);

    public HorizontalSwipeDirection GetHorizontalSwipeDirection() => horizontalDirection;

    public VerticalSwipeDirection GetVerticalSwipeDirection() => verticalDirection;
}
