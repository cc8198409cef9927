namespace ZelkCommons.Input.Gesture.Model.Resolvers;

public sealed class DoubleTapGestureResolver : GestureResolver<TapHandler>
{
    public DoubleTapGestureResolver() : this(new TapRecogniser { Taps = 2, WithAll = true })
    {
    }

    private DoubleTapGestureResolver(TapRecogniser doubleTapRecognizer) : base(doubleTapRecognizer) => doubleTapRecognizer.Changed += OnDoubleTap;

    private void OnDoubleTap(Recogniser recogniser)
    {
        if (recogniser.State != GestureState.Ended) return;
        var tap = new Tap(recogniser.Focus);
        Deliver(tap, handler => handler(tap), "Exception at invoke doubletap handler ");
    }
}
