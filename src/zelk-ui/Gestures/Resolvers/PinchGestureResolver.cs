namespace ZelkCommons.Input.Gesture.Model.Resolvers;

public sealed class PinchGestureResolver : GestureResolver<PinchHandler>
{
    public PinchGestureResolver() : this(new ScaleRecogniser { ZoomSpeed = 1 })
    {
    }

    private PinchGestureResolver(ScaleRecogniser gestureRecognizer) : base(gestureRecognizer) => gestureRecognizer.Changed += OnScale;

    private void OnScale(Recogniser recogniser)
    {
        if (recogniser.State is not (GestureState.Executing or GestureState.Ended or GestureState.Failed)) return;
        var complete = recogniser.State != GestureState.Executing;
        var pinch = new Pinch(recogniser.Focus, Delta(recogniser.Touches));
        Deliver(pinch, handler => handler(pinch),
            complete ? "Exception at invoke pinch complete handler " : "Exception at invoke pinch handler ", complete);
    }

    /// <summary>Positive while the fingers come together.</summary>
    private static float Delta(IReadOnlyList<Touch> touches) => touches.Count == 2
        ? (Vector2.Distance(touches[0].Previous, touches[1].Previous) - Vector2.Distance(touches[0].Position, touches[1].Position)) * GestureHost.UnitsPerPixel
        : 0;
}
