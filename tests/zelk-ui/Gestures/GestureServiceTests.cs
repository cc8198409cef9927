/*
 * Checks the gesture service from simulated mouse and key input to the handlers that it calls. The
 * constructor registers and resolves the service and puts one button in the middle of the screen,
 * while _world is a pixel beside it where a gesture hits no interface. Handlers write words into
 * _heard, and the tests compare that list after TapAt or Drag has run enough frames. Some tests
 * also build a Tap directly, to look at what lies under a pixel without any input.
 */
namespace ZelkUI.Tests.Gestures;

public class GestureServiceTests : KitFixture
{
    private readonly List<string> _heard = [];
    private readonly TouchkitGestureService _service;
    private readonly SceneObject _button;

    public GestureServiceTests()
    {
        Container.RegisterSingleton<IGestureService, TouchkitGestureService>();
        _service = (TouchkitGestureService)Container.Resolve<IGestureService>();
        var canvas = new SceneObject("Canvas", true);
        canvas.Add<Canvas>();
        canvas.Add<UiRaycaster>();
        _button = new SceneObject("Button", true);
        _button.Transform.SetParent(canvas.Transform, false);
        _button.Add<Image>();
        Frames(1);
    }

    protected override Dictionary<string, string> Content => new()
    {
        ["pfRow"] = """
            <object name="Row">
              <object name="Near"><Transform position="0 0 3"/><BoxCollider/></object>
              <object name="Marked"><Transform position="0 0 6"/><BoxCollider/><RaycastRedirectComponent raycastTarget="Owner"/></object>
              <object name="Owner"/>
            </object>
            """,
    };

    /// <summary>
    /// Outside the button as the constructor makes it; the pan test later enlarges the button until
    /// it covers this pixel.
    /// </summary>
    private static readonly Vector2 _world = new(100, 100);

    [Fact]
    public void Handlers_are_called_by_priority_until_one_stops_the_gesture_even_if_others_fail()
    {
        _service.AddTapHandler(_ => _heard.Add("late"), priority: GestureHandlerPriority.HIGH);
        _service.AddTapHandler(Normal);
        // The second registration of the same method is refused with a warning and the first
        // priority stays. Had -1000 counted, "normal" would come before "remover".
        _service.AddTapHandler(Normal, priority: -1000);
        _service.AddTapHandler(_ => throw new InvalidOperationException("no"), priority: -5);
        _service.AddTapHandler(Remover, priority: -6);
        TapAt(_world);
        // Lower numbers go first: -6, then -5, which throws and adds nothing, then the default,
        // then HIGH.
        Assert.Equal(["remover", "normal", "late"], _heard);
        Assert.Contains("Warn: Handler for gesture already registered", LogLines.Texts);
        Assert.Contains(LogLines.Texts, line => line.StartsWith("Error: Exception at invoke tap handler "));

        _heard.Clear();
        _service.AddTapHandler(tap => tap.Stop(), priority: -7);
        TapAt(_world);
        Assert.Empty(_heard);
        // Four were left after the refused duplicate, Remover took itself out during the first
        // tap, and the stopping handler makes it four again.
        Assert.Equal(4, _service.TapHandlers.Count);

        void Remover(Tap tap)
        {
            _heard.Add("remover");
            // Removes itself while the service is going through its handlers, which must not
            // disturb the calls that follow.
            _service.RemoveTapHandler(Remover);
        }
    }

    [Fact]
    public void World_only_handlers_get_no_gestures_over_the_interface()
    {
        _service.AddAnyTouchHandler(touch => _heard.Add(touch.IsGestureBegin ? "down" : "up"), worldOnly: false);
        // Tap handlers are world-only unless told otherwise, so this one must be silent over the
        // button.
        _service.AddTapHandler(Normal);
        _service.AddTapHandler(tap => _heard.Add($"ui {tap.IsUITapped(_button)} {tap.IsFirstTapped(_button)} {tap.IsFirstTapped(_button, true)}"), worldOnly: false);
        TapAt(new Vector2(640, 360));
        // Sorted, because the test does not care whether the tap or the end of the touch is
        // reported first.
        Assert.Equal(["down", "ui True True False", "up"], _heard.Order());
        _heard.Clear();
        TapAt(_world);
        Assert.Contains("normal", _heard);

        var tap = new Tap(new Vector2(640, 360));
        // The button is the only thing under this pixel, so taking it out leaves no interface hit
        // and a second removal finds nothing.
        Assert.True(tap.RemoveRaycast(_button));
        Assert.False(tap.IsUI());
        Assert.False(tap.RemoveRaycast(_button));
    }

    [Fact]
    public void A_pan_that_began_in_the_world_goes_on_under_a_dialog_and_one_from_a_button_never_starts()
    {
        _service.AddPanHandler(pan => _heard.Add("pan"), _ => _heard.Add("end"));
        _service.AddDragHandler(drag => _heard.Add("drag" + drag.IsDragged(_button)), drag => _heard.Add("dropped"));
        Drag(new Vector2(640, 360), new Vector2(700, 360));
        // The pan handler is world-only by default and hears nothing, while the drag handler does.
        // Distinct is needed because a drag is reported again as it goes on.
        Assert.Equal(["dragTrue", "dropped"], _heard.Distinct());

        _heard.Clear();
        Hands.MoveTo(_world);
        Hands.Press(Key.MouseLeft);
        Frames(1);
        Hands.MoveTo(_world + new Vector2(20, 0));
        Frames(1);
        ((RectTransform)_button.Transform).SizeDelta = new Vector2(5000);
        Hands.MoveTo(_world + new Vector2(40, 0));
        Frames(1);
        // One pan for each of the two moves: the second counts although the button, now 5000 wide,
        // covers the pointer by then.
        Assert.Equal(2, _heard.Count(what => what == "pan"));
        Hands.Release(Key.MouseLeft);
        Frames(2);
        // The release happens over the enlarged button, and the end handler is not called there.
        Assert.DoesNotContain("end", _heard);
    }

    /// <summary>
    /// The longer axis decides and the other one reports 0: (80, 10) is 1 horizontally and 0
    /// vertically, with a distance of about 80.6.
    /// </summary>
    [Theory]
    [InlineData(80, 10, 1, 0)]
    [InlineData(-80, 10, -1, 0)]
    [InlineData(10, 80, 0, 1)]
    [InlineData(10, -80, 0, -1)]
    public void Swipes_have_one_direction(float x, float y, int horizontal, int vertical)
    {
        Swipe? heard = null;
        _service.AddSwipeHandler(swipe => heard = swipe);
        Drag(_world, _world + new Vector2(x, y));
        Assert.Equal((horizontal, vertical), ((int)heard!.GetHorizontalSwipeDirection(), (int)heard.GetVerticalSwipeDirection()));
        Assert.Equal(new Vector2(x, y).Length(), heard.Distance(), 0.1f);
    }

    [Fact]
    public void Two_quick_taps_are_a_double_tap_and_a_second_of_rest_is_a_long_one()
    {
        _service.AddDoubleTapHandler(_ => _heard.Add("double"));
        _service.AddLongTapHandler(_ => _heard.Add("long"));
        TapAt(_world);
        TapAt(_world);
        Assert.Equal(["double"], _heard);
        Hands.Press(Key.MouseLeft);
        Frames(60);
        // A long tap is not reported while the button is still held, however long that lasts; it
        // comes with the release.
        Assert.Equal(["double"], _heard);
        Hands.Release(Key.MouseLeft);
        Frames(2);
        Assert.Equal(["double", "long"], _heard);
    }

    [Fact]
    public void Alt_adds_a_second_finger_for_pinching_until_it_is_released()
    {
        _service.AddPinchHandler(pinch => _heard.Add(pinch.Delta < 0 ? "apart" : "together"), _ => _heard.Add("end"));
        Hands.MoveTo(_world);
        Hands.Press(Key.LeftAlt);
        Frames(2);
        // Alt went down at _world, and the mouse now moves from 50 to 150 pixels away from there,
        // so the fingers part and Delta is negative.
        Drag(_world + new Vector2(50, 0), _world + new Vector2(150, 0));
        Assert.Equal(["apart", "end"], _heard.Distinct());
        Hands.Release(Key.LeftAlt);
        Frames(3);
        Assert.Equal(0, GestureHost.ExtraCount!());

        // Press and release fall between the same two frames, and even then no extra finger may be
        // left behind.
        Hands.Press(Key.LeftAlt);
        Hands.Release(Key.LeftAlt);
        Frames(4);
        Assert.Equal(0, GestureHost.ExtraCount!());
    }

    [Fact]
    public void A_destroyed_service_reports_no_gestures()
    {
        _service.AddTapHandler(Normal);
        EngineObject.DestroyNow(_service);
        TapAt(_world);
        Assert.Empty(_heard);
        // ExtraCount is static and outlives the service, so the service has to clear it when it is
        // destroyed.
        Assert.Null(GestureHost.ExtraCount);
    }

    [Fact]
    public void The_nearest_collider_is_tapped_and_may_stand_for_another_object()
    {
        new SceneObject("Camera").Add<Camera>().Main = true;
        var row = Assets.Get<Template>("Embeded/pfRow")!.Create();
        var (near, marked, owner) = (row.Children[0], row.Children[1], row.Children[2]);
        // The button lies in the middle of the screen and would be hit before the colliders.
        EngineObject.DestroyNow(_button);
        Frames(2);
        var tap = new Tap(new Vector2(640, 360));
        Assert.True(tap.IsTapped(near) && tap.IsTapped(owner) && tap.IsTapped<BoxCollider>());
        // Marked redirects its hit to Owner, so Owner counts as tapped in its place.
        Assert.False(tap.IsTapped(marked));
        Assert.True(tap.IsFirstTapped(near));
        Assert.False(tap.IsFirstTapped(owner));
        // Only the first hit can be removed: Owner is refused while Near, at depth 3, lies before
        // it at depth 6.
        Assert.False(tap.RemoveRaycast(owner));
        Assert.True(tap.RemoveRaycast(near) && tap.IsFirstTapped(owner));
    }

    private void Normal(Tap tap) => _heard.Add("normal");

    private void TapAt(Vector2 pixel)
    {
        Hands.ClickAt(pixel);
        Frames(3);
    }

    private void Drag(Vector2 from, Vector2 to)
    {
        Hands.MoveTo(from);
        Hands.Press(Key.MouseLeft);
        Frames(1);
        // The stop halfway gives the service two separate moves with the button down.
        Hands.MoveTo((from + to) / 2);
        Frames(1);
        Hands.MoveTo(to);
        Frames(1);
        Hands.Release(Key.MouseLeft);
        Frames(2);
    }
}
