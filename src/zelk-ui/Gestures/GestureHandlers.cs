namespace ZelkCommons.Input.Gesture.Service;

// Two handlers that call the same method of the same target count as the same handler.

public delegate void TapHandler(Tap tap);

public delegate void PanHandler(Pan pan);

public delegate void DragHandler(Drag drag);

public delegate void PinchHandler(Pinch pinch);

public delegate void RotateHandler(Rotate rotate);

public delegate void SwipeHandler(Swipe swipe);

public delegate void AnyTouchHandler(AnyTouch anyTouch);

/// <summary>Handlers with lower numbers are called first. Any other number is allowed too.</summary>
public static class GestureHandlerPriority
{
    public const int LOW = -100;
    public const int NORMAL = 0;
    public const int HIGH = 100;
}
