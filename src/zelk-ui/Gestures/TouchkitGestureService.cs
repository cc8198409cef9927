namespace ZelkCommons.Input.Gesture.Service;

public sealed class TouchkitGestureService : SceneComponent, IGestureService
{
    private readonly TapGestureResolver _tapResolver = new();
    private readonly DoubleTapGestureResolver _doubleTapResolver = new();
    private readonly LongTapGestureResolver _longTapResolver = new();
    private readonly DragGestureResolver _dragResolver = new();
    private readonly PanGestureResolver _panResolver = new();
    private readonly PinchGestureResolver _pinchResolver = new();
    private readonly RotateGestureResolver _rotateResolver = new();
    private readonly SwipeGestureResolver _swipeResolver = new();
    private readonly AnyTouchGestureResolver _anyTouchResolver = new();
    private VirtualTouchHandler? _virtualTouchHandler;

    /// <summary>A copy of the list, for code that stops gestures and then passes them on itself.</summary>
    public List<TapHandler> TapHandlers => _tapResolver.GetHandlers();

    /// <inheritdoc cref="TapHandlers"/>
    public List<PanHandler> PanHandlers => _panResolver.GetHandlers();

    private IGestureResolver[] Resolvers =>
    [
        _tapResolver, _doubleTapResolver, _longTapResolver, _dragResolver, _panResolver, _pinchResolver, _rotateResolver, _swipeResolver, _anyTouchResolver,
    ];

    public void AddTapHandler(TapHandler tapHandler, bool worldOnly = true, int priority = 0) =>
        _tapResolver.AddHandler(tapHandler, null, worldOnly, priority);

    public void RemoveTapHandler(TapHandler tapHandler) => _tapResolver.RemoveHandler(tapHandler);

    public void AddLongTapHandler(TapHandler tapHandler, bool worldOnly = true, int priority = 0) =>
        _longTapResolver.AddHandler(tapHandler, null, worldOnly, priority);

    public void RemoveLongTapHandler(TapHandler tapHandler) => _longTapResolver.RemoveHandler(tapHandler);

    public void AddDoubleTapHandler(TapHandler tapHandler, bool worldOnly = true, int priority = 0) =>
        _doubleTapResolver.AddHandler(tapHandler, null, worldOnly, priority);

    public void RemoveDoubleTapHandler(TapHandler tapHandler) => _doubleTapResolver.RemoveHandler(tapHandler);

    public void AddPanHandler(PanHandler panHandler, int priority = 0) => AddPanHandler(panHandler, null, priority);

    public void AddPanHandler(PanHandler panHandler, PanHandler? panCompleteHandler, int priority = 0) =>
        _panResolver.AddHandler(panHandler, panCompleteHandler, true, priority);

    public void RemovePanHandler(PanHandler panHandler) => _panResolver.RemoveHandler(panHandler);

    public void AddDragHandler(DragHandler dragHandler, int priority = 0) => AddDragHandler(dragHandler, null, priority);

    public void AddDragHandler(DragHandler dragHandler, DragHandler? panCompleteHandler, int priority = 0) =>
        _dragResolver.AddHandler(dragHandler, panCompleteHandler, false, priority);

    public void RemoveDragHandler(DragHandler dragHandler) => _dragResolver.RemoveHandler(dragHandler);

    public void AddPinchHandler(PinchHandler pinchHandler, bool worldOnly = true, int priority = 0) =>
        AddPinchHandler(pinchHandler, null, worldOnly, priority);

    public void AddPinchHandler(PinchHandler pinchHandler, PinchHandler? pinchCompleteHandler, bool worldOnly = true, int priority = 0) =>
        _pinchResolver.AddHandler(pinchHandler, pinchCompleteHandler, worldOnly, priority);

    public void RemovePinchHandler(PinchHandler pinchHandler) => _pinchResolver.RemoveHandler(pinchHandler);

    public void AddRotateHandler(RotateHandler rotateHandler, bool worldOnly = true, int priority = 0) =>
        AddRotateHandler(rotateHandler, null, worldOnly, priority);

    public void AddRotateHandler(RotateHandler rotateHandler, RotateHandler? rotateCompleteHandler, bool worldOnly = true, int priority = 0) =>
        _rotateResolver.AddHandler(rotateHandler, rotateCompleteHandler, worldOnly, priority);

    public void RemoveRotateHandler(RotateHandler rotateHandler) => _rotateResolver.RemoveHandler(rotateHandler);

    public void AddSwipeHandler(SwipeHandler swipeHandler, bool worldOnly = true, int priority = 0) =>
        _swipeResolver.AddHandler(swipeHandler, null, worldOnly, priority);

    public void RemoveSwipeHandler(SwipeHandler swipeHandler) => _swipeResolver.RemoveHandler(swipeHandler);

    public void AddAnyTouchHandler(AnyTouchHandler anyTouchHandler, bool worldOnly = true, int priority = 0) =>
        _anyTouchResolver.AddHandler(anyTouchHandler, null, worldOnly, priority);

    public void RemoveAnyTouchHandler(AnyTouchHandler anyTouchHandler) => _anyTouchResolver.RemoveHandler(anyTouchHandler);

    protected override void OnCreated()
    {
        _virtualTouchHandler = Object.Add<VirtualTouchHandler>();
        foreach (var resolver in Resolvers) resolver.Start();
    }

    protected override void OnDestroyed()
    {
        Destroy(_virtualTouchHandler);
        _virtualTouchHandler = null;
        foreach (var resolver in Resolvers) resolver.Destroy();
    }
}
