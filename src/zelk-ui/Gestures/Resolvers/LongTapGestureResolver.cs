namespace ZelkCommons.Input.Gesture.Model.Resolvers;

public sealed class LongTapGestureResolver : GestureResolver<TapHandler>
{
    /// <summary>In seconds.</summary>
    public const float MIN_PRESS_TIME = 1;

    public LongTapGestureResolver() : this(new LongPressRecogniser { MinSeconds = MIN_PRESS_TIME })
    {
    }

    private LongTapGestureResolver(LongPressRecogniser gestureRecognizer) : base(gestureRecognizer) => gestureRecognizer.Changed += OnLongTap;

    private void OnLongTap(Recogniser recogniser)
    {
        if (recogniser.State != GestureState.Ended) return;
        var tap = new Tap(recogniser.Focus);
        Deliver(tap, handler => handler(tap), "Exception at invoke tap handler ");
    }
}
