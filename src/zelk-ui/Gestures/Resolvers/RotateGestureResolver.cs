namespace ZelkCommons.Input.Gesture.Model.Resolvers;

public sealed class RotateGestureResolver : GestureResolver<RotateHandler>
{
    private readonly RotateRecogniser _gestureRecognizer;

    public RotateGestureResolver() : this(new RotateRecogniser())
    {
    }

    private RotateGestureResolver(RotateRecogniser gestureRecognizer) : base(gestureRecognizer)
    {
        _gestureRecognizer = gestureRecognizer;
        gestureRecognizer.Changed += OnRotate;
    }

    private void OnRotate(Recogniser recogniser)
    {
        var rotate = new Rotate(recogniser.Focus, _gestureRecognizer.AngleDelta);
        if (recogniser.State == GestureState.Executing)
            Deliver(rotate, handler => handler(rotate), "Exception at invoke rotate handler ", rotate.IsUI);
        else if (recogniser.State is GestureState.Ended or GestureState.Failed)
            Deliver(rotate, handler => handler(rotate), "Exception at invoke rotate complete handler ", complete: true);
    }
}
