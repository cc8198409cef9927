namespace ZelkCommons.Input.Gesture.Model.Resolvers;

public sealed class TapGestureResolver : GestureResolver<TapHandler>
{
    private readonly TapRecogniser _tapRecognizer;

    public TapGestureResolver() : this(new TapRecogniser { Taps = 2, WithAll = true }, new TapRecogniser())
    {
    }

    private TapGestureResolver(TapRecogniser doubleTapRecognizer, TapRecogniser tapRecognizer) : base(doubleTapRecognizer, tapRecognizer)
    {
        _tapRecognizer = tapRecognizer;
        doubleTapRecognizer.Changed += OnDoubleTap;
        tapRecognizer.Changed += OnTap;
    }

    private void OnTap(Recogniser recogniser)
    {
        if (recogniser.State != GestureState.Ended) return;
        var tap = new Tap(recogniser.Focus);
        Deliver(tap, handler => handler(tap), "Exception at invoke tap handler ");
    }

    // The second tap of a double tap must not count as a single tap. Its recogniser comes first, so that it can prevent that.
    private void OnDoubleTap(Recogniser recogniser)
    {
        if (recogniser.State == GestureState.Ended) _tapRecognizer.Reset();
    }
}
