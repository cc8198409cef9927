namespace ZelkCommons.Input.Gesture.Model.Resolvers;

public sealed class SwipeGestureResolver : GestureResolver<SwipeHandler>
{
    private readonly SwipeRecogniser _gestureRecognizer;

    public SwipeGestureResolver() : this(new SwipeRecogniser { MinDistance = 0.6f, WithAll = true })
    {
    }

    private SwipeGestureResolver(SwipeRecogniser gestureRecognizer) : base(gestureRecognizer)
    {
        _gestureRecognizer = gestureRecognizer;
        gestureRecognizer.Changed += OnSwipe;
    }

    private void OnSwipe(Recogniser recogniser)
    {
        if (recogniser.State != GestureState.Ended) return;
        var (horizontal, vertical) = _gestureRecognizer.EndDirection switch
        {
            SwipeDirection.Left => (HorizontalSwipeDirection.LEFT, VerticalSwipeDirection.NONE),
            SwipeDirection.Right => (HorizontalSwipeDirection.RIGHT, VerticalSwipeDirection.NONE),
            SwipeDirection.Down => (HorizontalSwipeDirection.NONE, VerticalSwipeDirection.DOWN),
            SwipeDirection.Up => (HorizontalSwipeDirection.NONE, VerticalSwipeDirection.UP),
            _ => (HorizontalSwipeDirection.NONE, VerticalSwipeDirection.NONE),
        };
        var swipe = new Swipe(recogniser.StartFocus, recogniser.Focus, horizontal, vertical);
        Deliver(swipe, handler => handler(swipe), "Exception at invoke swipe handler ");
    }
}
