namespace ZelkCommons.Input.Gesture.Model.Resolvers;

public sealed class DragGestureResolver : GestureResolver<DragHandler>
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<DragGestureResolver>();

    public DragGestureResolver() : this(new PanRecogniser { Threshold = 0.05f, WithAll = true })
    {
    }

    private DragGestureResolver(PanRecogniser gestureRecognizer) : base(gestureRecognizer) => gestureRecognizer.Changed += OnDrag;

    private void OnDrag(Recogniser recogniser)
    {
        if (recogniser.State is not (GestureState.Executing or GestureState.Ended or GestureState.Failed)) return;
        var complete = recogniser.State != GestureState.Executing;
        var drag = new Drag(recogniser.StartFocus, recogniser.Focus, recogniser.Delta);
        Deliver(drag, handler =>
        {
            if (handler.Target is null or EngineObject { Alive: false })
                _logger.Warn(complete ? "DragComplete target already destroyed" : "Drag target already destroyed");
            else
                handler(drag);
        }, complete ? "Exception at invoke drag complete handler " : "Exception at invoke pan handler ", drag.IsUI, complete);
    }
}
