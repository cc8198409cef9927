namespace ZelkCommons.Input.Gesture.Service;

/// <summary>
/// Calls the handlers of the player's gestures, those with the lowest priority number first. A handler can stop the event, so
/// that the handlers after it don't get it. World-only handlers don't get gestures over the interface. Whoever adds a handler
/// must remove it again.
/// </summary>
public interface IGestureService
{
    void AddTapHandler(TapHandler tapHandler, bool worldOnly = true, int priority = 0);
    void RemoveTapHandler(TapHandler tapHandler);

    void AddLongTapHandler(TapHandler tapHandler, bool worldOnly = true, int priority = 0);
    void RemoveLongTapHandler(TapHandler tapHandler);

    void AddDoubleTapHandler(TapHandler tapHandler, bool worldOnly = true, int priority = 0);
    void RemoveDoubleTapHandler(TapHandler tapHandler);

    /// <summary>Handlers of pans are always world-only.</summary>
    void AddPanHandler(PanHandler panHandler, int priority = 0);
    void AddPanHandler(PanHandler panHandler, PanHandler? panCompleteHandler, int priority = 0);
    void RemovePanHandler(PanHandler panHandler);

    /// <summary>Handlers of drags are never world-only.</summary>
    void AddDragHandler(DragHandler dragHandler, int priority = 0);
    void AddDragHandler(DragHandler dragHandler, DragHandler? panCompleteHandler, int priority = 0);
    void RemoveDragHandler(DragHandler dragHandler);

    void AddPinchHandler(PinchHandler pinchHandler, bool worldOnly = true, int priority = 0);
    void AddPinchHandler(PinchHandler pinchHandler, PinchHandler? pinchCompleteHandler, bool worldOnly = true, int priority = 0);
    void RemovePinchHandler(PinchHandler pinchHandler);

    void AddRotateHandler(RotateHandler rotateHandler, bool worldOnly = true, int priority = 0);
    void AddRotateHandler(RotateHandler rotateHandler, RotateHandler? rotateCompleteHandler, bool worldOnly = true, int priority = 0);
    void RemoveRotateHandler(RotateHandler rotateHandler);

    void AddSwipeHandler(SwipeHandler swipeHandler, bool worldOnly = true, int priority = 0);
    void RemoveSwipeHandler(SwipeHandler swipeHandler);

    void AddAnyTouchHandler(AnyTouchHandler anyTouchHandler, bool worldOnly = true, int priority = 0);
    void RemoveAnyTouchHandler(AnyTouchHandler anyTouchHandler);
}
