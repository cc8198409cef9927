/*
 * Checks that handlers marked with attributes on a view receive gestures and control changes from
 * simulated mouse input. The constructor registers the services, loads a screen and creates the
 * Board from the template in Content. Each Board handler adds a short text to the Heard list of
 * the board. A test moves the mouse through Hands, lets frames pass so that the gestures are
 * recognised, and then reads and empties the list with the Heard method.
 */
namespace ZelkUI.Tests.Binding;

public class InputBindingTests : KitFixture
{
    /// <summary>
    /// Window coordinates. The middle of the window is the middle of the Pad, and at two thirds of
    /// its template size the Pad reaches 200 to each side, so a drag of 80 stays on it. The other
    /// point lies outside it.
    /// </summary>
    private static readonly Vector2 _onPad = new(640, 360);
    private static readonly Vector2 _beside = new(100, 100);

    private readonly Board _board;

    public InputBindingTests()
    {
        // The services come before the screen and the board, because creating the board already
        // connects its handlers and translates its label.
        Container.RegisterSingleton<IGestureService, TouchkitGestureService>();
        Container.RegisterSingleton<TranslationRepository>();
        Container.RegisterSingleton<L10nService>();
        new SceneObject("Camera").Add<Camera>().Main = true;
        Screens.LoadScreen<Stage>();
        _board = Wait(Ui.Create<Board>(UiModel.Create<Board>().Container(ContainerType.SAFE_AREA))).Value!;
        Frames(2);
        // The tab group reports its first tab on creation. Reading the list here also empties it,
        // so tests start without that entry.
        Assert.Equal(["tab First"], Heard());
    }

    protected override Dictionary<string, string> Content => new()
    {
        ["pfBoard"] = """
            <object name="pfBoard">
              <Rect size="1800 1000"/>
              <object name="Pad"><Rect size="600 300"/><Image/></object>
              <object name="Tabs">
                <Rect position="0 400" size="10 10"/><TabGroup/>
                <object name="First"><Rect position="-100 0"/><Image/><TabElement/></object>
                <object name="Second"><Rect position="100 0"/><Image/><TabElement/></object>
              </object>
              <object name="Sound"><Rect position="-600 400"/><Image/><ToggleButton/></object>
              <object name="Music"><Rect position="-450 400"/><Image/><Toggle/></object>
              <object name="Stick"><Rect position="700 -300" size="200 200"/><Image/><Joystick background="Stick" handle="Stick/Knob"/>
                <object name="Knob"><Rect size="50 50"/></object>
              </object>
              <object name="Label"><Rect position="0 -400"/><UILabel/><LocalizatorComponent stringFormat="UPPERCASE"/></object>
            </object>
            """,
    };

    [Fact]
    public void Gestures_reach_the_handlers_of_the_part_they_begin_on()
    {
        Drag(_onPad, _onPad + new Vector2(80, 0));
        Assert.Equal(["down", "drag 80", "dropped", "swipe RIGHT"], Heard());
        // A drag that begins beside the Pad reaches none of its drag or swipe handlers. The
        // handler for touches going down still hears it.
        Drag(_beside, _beside + new Vector2(80, 0));
        Assert.Equal(["down"], Heard());

        // Two clicks a few frames apart make a double tap. Both also count as down and up, which
        // the list shows once each.
        Hands.ClickAt(_onPad);
        Frames(3);
        Hands.ClickAt(_onPad);
        Frames(3);
        Assert.Equal(["double", "down", "up"], Heard());
        Hands.MoveTo(_onPad);
        Hands.Press(Key.MouseLeft);
        // The button stays down for 60 frames, long enough to become a long click before the
        // release.
        Frames(60);
        Hands.Release(Key.MouseLeft);
        Frames(3);
        Assert.Equal(["down", "long", "up"], Heard());
    }

    [Fact]
    public void Controls_report_their_new_state()
    {
        Click(Child("Sound"));
        Click(Child("Sound"));
        Click(Child("Music"));
        Click(Child("Tabs").Children[1]);
        // The texts are sorted, so this shows which states were reported, not in which order. Two
        // clicks on Sound give one True and one False.
        Assert.Equal(["down", "music True", "sound False", "sound True", "tab Second", "up"], Heard());
        // The template is shown at two thirds of its size: the stick's centre at 700, -300 lies
        // about 466 right of the middle and 200 below it. Its half width of 100 becomes about 67,
        // so 60 to the right is a deflection of 0.9.
        Hands.MoveTo(new Vector2(640 + 466 + 60, 360 - 200));
        Hands.Press(Key.MouseLeft);
        Frames(3);
        Hands.Release(Key.MouseLeft);
        Frames(3);
        Assert.Contains("stick <0.9, 0>", Heard());
    }

    [Fact]
    public void A_destroyed_view_gets_no_more_gestures()
    {
        // The board's C# object outlives its scene object, so its list can still be read to show
        // that no handler was called.
        EngineObject.DestroyNow(_board.Object);
        Drag(_onPad, _onPad + new Vector2(80, 0));
        Assert.Empty(Heard());
        Assert.DoesNotContain(LogLines.Texts, line => line.StartsWith("Error", StringComparison.Ordinal));
    }

    [Fact]
    public void Turning_the_wheel_leaves_no_drag_unfinished()
    {
        var drag = Child("Pad").Get<UIDragComponent>()!;
        // The component is called directly, without the mouse. The scroll and the later end of a
        // drag together give one movement of 0 and no completed drag.
        drag.OnScroll(new PointerEvent { Position = _onPad });
        drag.OnEndDrag(new PointerEvent { Position = _beside });
        Assert.Equal(["drag 0"], Heard());
    }

    [Fact]
    public void A_marked_label_is_translated()
    {
        _board.Label.Text = "house";
        // No frame passes between writing and reading: the upper case from the template's
        // stringFormat applies at once.
        Assert.Equal("HOUSE", _board.Label.Text);
    }

    /// <summary>
    /// Looks at direct children only and throws unless exactly one has the name.
    /// </summary>
    private SceneObject Child(string name) => _board.Object.Children.Single(child => child.Name == name);

    /// <summary>The calls of the handlers since this was last read, each only once, sorted.</summary>
    private List<string> Heard()
    {
        List<string> heard = [.. _board.Heard.Distinct().Order(StringComparer.Ordinal)];
        _board.Heard.Clear();
        return heard;
    }

    /// <summary>
    /// The frame after the press lets the gesture begin at the first point before the mouse moves
    /// on. The frames after the release let it finish.
    /// </summary>
    private void Drag(Vector2 from, Vector2 to)
    {
        Hands.MoveTo(from);
        Hands.Press(Key.MouseLeft);
        Frames(1);
        Hands.MoveTo(to);
        Frames(1);
        Hands.Release(Key.MouseLeft);
        Frames(3);
    }

    [UIController("Screen")]
    private sealed class Stage : SceneComponent;

    [UIController("pfBoard@embeded")]
    private sealed class Board : SceneComponent
    {
        [UITextBinding("Label")] public TextBinding Label = null!;

        public List<string> Heard { get; } = [];

        [UIOnSwipe("Pad")]
        private void OnSwipe(Swipe swipe) => Heard.Add("swipe " + swipe.GetHorizontalSwipeDirection());

        [UIOnDoubleTap("Pad")]
        private void OnDoubleTap() => Heard.Add("double");

        [UIOnLongClick("Pad")]
        private void OnLongClick() => Heard.Add("long");

        [UIOnDrag("Pad")]
        private void OnDrag(Drag drag) => Heard.Add("drag " + drag.Translation.X);

        [UIOnDragComplete("Pad")]
        private void OnDragComplete(Drag drag) => Heard.Add("dropped");

        [UIOnAnyTouch("Pad", false)]
        private void OnTouchDown(AnyTouch touch) => Heard.Add("down");

        /// <summary>
        /// Bound to no child, unlike the handler for touches going down.
        /// </summary>
        [UIOnAnyTouch(null, true)]
        private void OnTouchUp(AnyTouch touch) => Heard.Add("up");

        [UIOnTab("Tabs")]
        private void OnTab(TabElement tab) => Heard.Add("tab " + tab.Name);

        [UIOnToggle("Sound")]
        private void OnSound(bool on) => Heard.Add("sound " + on);

        [UIOnToggle("Music")]
        private void OnMusic(bool on) => Heard.Add("music " + on);

        /// <summary>
        /// The invariant format keeps the decimal point whatever the culture of the machine, and a
        /// zero fraction is left out, as in "0.9, 0".
        /// </summary>
        [UIOnJoystick("Stick")]
        private void OnStick(Vector3 direction) => Heard.Add(FormattableString.Invariant($"stick <{direction.X:0.#}, {direction.Y:0.#}>"));
    }
}
