/*
 * Feeds simulated pointer, look and extra touch input to the gesture recognisers and compares the
 * states they report with a list of expected ones. Watch adds a recogniser to GestureHost and lets
 * it write to _log, which shows the order of events even across several recognisers. Down, Move
 * and ClickAt take positions from the upper left, while the recognisers report theirs from the
 * lower left, so a y of 100 comes back as 620 and a movement downwards is negative.
 */
namespace Engine.Tests;

public class GestureTests : UiFixture
{
    private readonly List<string> _log = [];

    [Fact]
    public void A_short_touch_is_a_tap_and_a_second_one_resets_the_first()
    {
        var one = new TapRecogniser();
        var two = new TapRecogniser { Taps = 2, WithAll = true };
        two.Changed += r =>
        {
            if (r.State != GestureState.Ended) return;
            _log.Add("double");
            one.Reset();
        };
        GestureHost.Add(two);
        Watch("tap", one, GestureState.Ended);

        ClickAt(300, 300);
        Frames(30);
        Assert.Equal(["tap"], _log);
        ClickAt(300, 300);
        Frames(5);
        ClickAt(302, 300);
        // The second click comes too late to pair with the first and counts as a first tap again.
        // The third completes the double tap, whose handler resets the single one before it can
        // end, so no third "tap" is logged.
        Assert.Equal(["tap", "tap", "double"], _log);

        // A touch that moves too far, and one that lasts too long.
        Down(300, 300);
        Move(320, 300);
        Up();
        Down(300, 300);
        Frames(25);
        Up();
        Assert.Equal(3, _log.Count);
    }

    [Fact]
    public void A_touch_reports_its_begin_and_one_end()
    {
        Watch("", new TapRecogniser { ReportBegan = true, WithAll = true });
        ClickAt(10, 10);
        Down(10, 10);
        Frames(30);
        Up();
        // The second touch lasts too long and fails while it is still held. Its release must not
        // report another end.
        Assert.Equal(["Began", "Ended", "Began", "Failed"], _log);
    }

    [Fact]
    public void A_pan_starts_after_its_threshold_and_reports_each_movement()
    {
        var pan = new PanRecogniser { Threshold = 0.05f, WithAll = true };
        var way = Vector2.Zero;
        // Sums the movement of the Executing reports only, leaving out whatever Delta holds at the
        // begin and the end.
        pan.Changed += r => way += r.State == GestureState.Executing ? r.Delta : default;
        Watch("", pan);
        Down(100, 100);
        Move(103, 100);
        // 3 pixels are still below the threshold. The 10 reached by the next move are above it.
        Assert.Empty(_log);
        Move(110, 100);
        Assert.Equal(["Began", "Executing"], _log);
        Assert.Equal(new Vector2(100, 620), pan.StartFocus);
        Frames(3);
        Move(110, 150);
        Up();
        Assert.Equal(["Began", "Executing", "Executing", "Ended"], _log);
        // The movement counts from the last position before the pan began, 103, and not from the
        // touch at 100: 110 - 103 = 7. The three frames without movement report nothing.
        Assert.Equal(new Vector2(7, -50), way);
    }

    [Fact]
    public void A_long_press_ends_at_the_release()
    {
        Watch("", new LongPressRecogniser { MinSeconds = 1 }, GestureState.Ended);
        Down(10, 10);
        Frames(60);
        // The time is long over, but the gesture waits for the release. The second press is let go
        // too early and never ends as a long press.
        Assert.Empty(_log);
        Up();
        Down(10, 10);
        Frames(40);
        Up();
        Assert.Single(_log);
    }

    [Theory]
    [InlineData(60, 20, SwipeDirection.Right)]
    [InlineData(-60, 20, SwipeDirection.Left)]
    [InlineData(20, 60, SwipeDirection.Down)]
    [InlineData(20, -60, SwipeDirection.Up)]
    [InlineData(40, 0, null)]
    public void A_swipe_goes_along_its_longer_axis(float right, float down, SwipeDirection? wanted)
    {
        var swipe = new SwipeRecogniser { MinDistance = 0.6f };
        SwipeDirection? found = null;
        // Each change overwrites the result, so Ended must also be the last state that is
        // reported. A swipe of 40 pixels is too short and leaves null.
        swipe.Changed += _ => found = swipe.State == GestureState.Ended ? swipe.EndDirection : null;
        GestureHost.Add(swipe);
        Down(300, 300);
        Move(300 + right, 300 + down);
        Up();
        Assert.Equal(wanted, found);
    }

    [Fact]
    public void Looking_around_is_a_pan_and_a_swipe_but_no_tap()
    {
        var pan = new PanRecogniser { Threshold = 0.05f, WithAll = true };
        Watch("pan ", pan);
        Watch("swipe ", new SwipeRecogniser { MinDistance = 0.6f, WithAll = true }, GestureState.Ended);
        Watch("tap ", new TapRecogniser { ReportBegan = true, WithAll = true });
        Pointer.Captured = true;
        Hands.Look(new Vector2(1, 0));
        Frames(1);
        Assert.Equal(["pan Began", "pan Executing"], _log);
        // A captured pointer has no position of its own, so the pan starts in the middle of the
        // screen.
        Assert.Equal((new Vector2(640, 360), new Vector2(1, 0)), (pan.StartFocus, pan.Delta));
        Hands.Look(new Vector2(100, 0));
        Frames(10);
        // One large movement gives one more report. The frames without movement after it end the
        // pan and complete the swipe, while the tap doesn't even begin.
        Assert.Equal(["pan Began", "pan Executing", "pan Executing", "pan Ended", "swipe Ended"], _log);
    }

    [Fact]
    public void Two_touches_scale_and_turn()
    {
        var scale = new ScaleRecogniser { ZoomSpeed = 1, WithAll = true };
        var rotate = new RotateRecogniser { WithAll = true };
        Watch("scale ", scale);
        Watch("rotate ", rotate);
        var phase = TouchPhase.Began;
        // Both functions read the local variable, so a new value of phase is what the host sees in
        // its next frame.
        GestureHost.ExtraCount = () => phase == TouchPhase.Unknown ? 0 : 1;
        GestureHost.ExtraTouch = _ => new Touch { Id = -1, Position = new Vector2(100, 620), Previous = new Vector2(100, 620), Phase = phase };
        Down(200, 100);
        phase = TouchPhase.Moved;
        Move(300, 100);
        // The distance to the resting touch at (100, 100) grows from 100 to 200.
        Assert.Equal(2, scale.Scale, 3);
        Assert.Equal(["scale Began", "scale Executing"], _log);
        Move(100, 300);
        // The pointer goes from the right of the resting touch to below it, a quarter turn
        // clockwise and so negative. The distance stays 200, which is why the scale reports
        // nothing here.
        Assert.Equal(-MathF.PI / 2, rotate.AngleDelta, 3);
        phase = TouchPhase.Ended;
        // The pointer is still down. The end of one touch is enough to end both gestures.
        Frames(1);
        Assert.Equal(["rotate Began", "rotate Executing", "scale Ended", "rotate Ended"], _log.Skip(2));
    }

    [Fact]
    public void Some_interface_objects_keep_touches_from_the_recognisers()
    {
        var stick = New<Image>("stick", Root, 0, 0, 100, 100);
        stick.Object.Add<Slider>();
        New<Image>("handle", stick.Rectangle, 0, 0, 50, 50);
        New<Image>("panel", Root, 200, 0, 100, 100);
        Watch("", new TapRecogniser(), GestureState.Ended);
        GestureHost.Blocking.Add(typeof(Slider));
        // Hits the handle, which has no Slider itself. The one on its parent blocks the touch.
        ClickAt(10, 10);
        Assert.Empty(_log);
        ClickAt(210, 10);
        Assert.Single(_log);
        // The answer for an object goes before the list of types: false lets the touch through in
        // spite of the Slider, true keeps it, and null leaves the decision to the list.
        GestureHost.Capture = o => o.Name switch { "handle" => false, "panel" => true, _ => null };
        ClickAt(10, 10);
        Assert.Equal(2, _log.Count);
        ClickAt(210, 10);
        Assert.Equal(2, _log.Count);
    }

    /// <summary>
    /// Logs the name and state of each change, or with "only" just the changes to that state. In
    /// that case the state is added only if the name ends with a space: "swipe " gives "swipe
    /// Ended", but "tap" gives "tap".
    /// </summary>
    private void Watch(string name, Recogniser recogniser, GestureState? only = null)
    {
        recogniser.Changed += r =>
        {
            if (only == null) _log.Add(name + r.State);
            else if (r.State == only) _log.Add(name + (name.EndsWith(' ') ? r.State : ""));
        };
        GestureHost.Add(recogniser);
    }
}
