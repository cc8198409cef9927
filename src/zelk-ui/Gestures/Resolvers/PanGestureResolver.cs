namespace ZelkCommons.Input.Gesture.Model.Resolvers;

public sealed class PanGestureResolver : GestureResolver<PanHandler>
{
    // True once a handler has got the pan. The pan then continues even if the interface comes to cover the place where it started.
    private bool _runned;

    public PanGestureResolver() : this(new PanRecogniser { Threshold = 0.05f, MaxTouches = 2, KeepTouches = true, WithAll = true })
    {
    }

    private PanGestureResolver(PanRecogniser panRecognizer) : base(panRecognizer) => panRecognizer.Changed += OnPan;

    private void OnPan(Recogniser recogniser)
    {
        var pan = new Pan(recogniser.StartFocus, recogniser.Focus, recogniser.Delta);
        if (recogniser.State == GestureState.Executing)
        {
            Deliver(pan, handler =>
            {
                handler(pan);
                _runned = true;
            }, "Exception at invoke pan handler ", () => !_runned && pan.IsUI());
        }
        else if (recogniser.State is GestureState.Ended or GestureState.Failed)
        {
            _runned = false;
            Deliver(pan, handler => handler(pan), "Exception at invoke pancomplete handler ", pan.IsUI, complete: true);
        }
    }
}
