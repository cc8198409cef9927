namespace ZelkCommons.Input.Gesture.Model.Resolvers;

/// <summary>Reports when a touch begins, and when it ends unless it has moved away.</summary>
public sealed class AnyTouchGestureResolver : GestureResolver<AnyTouchHandler>
{
    public AnyTouchGestureResolver() : this(new TapRecogniser { ReportBegan = true, WithAll = true })
    {
    }

    private AnyTouchGestureResolver(TapRecogniser gestureRecognizer) : base(gestureRecognizer) => gestureRecognizer.Changed += OnTap;

    private void OnTap(Recogniser recogniser)
    {
        if (recogniser.State is not (GestureState.Began or GestureState.Ended or GestureState.Failed)) return;
        var failed = recogniser.State == GestureState.Failed;
        if (failed && recogniser.Touches is [{ Phase: TouchPhase.Moved }]) return;
        var touch = new AnyTouch(failed ? Pointer.Position : recogniser.Focus, recogniser.State == GestureState.Began);
        Deliver(touch, handler => handler(touch), "Exception at invoke tap handler ");
    }
}
