namespace ZelkCommons.Input.Gesture.Model.Gestures;

public sealed class Tap(Vector2 position) : Gesture(position)
{
    public bool IsUITapped(SceneObject obj) => CheckUI(Position, obj);

    public bool IsTapped(SceneObject obj) => CheckGameObject(Position, obj);

    public bool IsTapped<T>() where T : class => CheckComponent<T>(Position);

    public bool IsFirstTapped(SceneObject? obj, bool worldOnly = false) => IsFirstGesture(obj, worldOnly);
}

/// <param name="isGestureBegin">True when the touch begins, false when it ends.</param>
public sealed class AnyTouch(Vector2 position, bool isGestureBegin) : Gesture(position)
{
    public bool IsGestureBegin { get; } = isGestureBegin;

    public bool IsUITouched(SceneObject obj) => CheckUI(Position, obj);

    /// <summary>Whether the touch hit one of these objects, or another one with the same name.</summary>
    public bool IsUITouched(IReadOnlyList<SceneObject> objs) => CheckUI(Position, objs);

    public bool IsFirstTapped(SceneObject? obj, bool worldOnly = false) => IsFirstGesture(obj, worldOnly);
}

/// <summary>A movement in the interface. It belongs to the object on which it started.</summary>
/// <param name="translation">Pixels since the previous report.</param>
public sealed class Drag(Vector2 startPoint, Vector2 currentPoint, Vector2 translation) : Gesture(startPoint)
{
    public Vector2 StartPoint => Position;
    public Vector2 CurrentPoint { get; } = currentPoint;
    public Vector2 Translation { get; } = translation;

    /// <summary>Looks in the interface. The overload with a type looks in the world.</summary>
    public bool IsDragged(SceneObject obj) => CheckUI(StartPoint, obj);

    public bool IsDragged<T>() where T : class => CheckComponent<T>(StartPoint);

    public float Distance() => Vector2.Distance(StartPoint, CurrentPoint);

    public bool IsFirstDragged(SceneObject? obj) => IsFirstGesture(obj);
}

/// <summary>A movement in the world. It belongs to the object on which it started.</summary>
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

/// <param name="delta">By how much the fingers came together, in inches.</param>
public sealed class Pinch(Vector2 position, float delta) : Gesture(position)
{
    public float Delta { get; } = delta;

    public bool IsPinched(SceneObject obj) => CheckGameObject(Position, obj);

    public bool IsUIPinched(SceneObject obj) => CheckUI(Position, obj);

    public bool IsPinched<T>() where T : class => CheckComponent<T>(Position);

    public bool IsFirstPinched(SceneObject? obj) => IsFirstGesture(obj);
}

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

/// <summary>At most one of the two directions is set.</summary>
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
