/*
 * Plays mouse input into a running host and checks what is hit and which handlers are called. The
 * tests build images, buttons and canvases under Root, then use Down, Move and Up, each of which
 * changes the input and runs one frame. Those helpers measure y from the top of the window, but
 * UiInput.HitsAt measures it from the bottom, hence the 720 - y. HitsAt needs no frame and answers
 * for the scene as it stands.
 */
namespace Engine.Tests;

public class PointerTests : UiFixture
{
    [Fact]
    public void A_click_on_the_caption_clicks_the_button()
    {
        var clicks = 0;
        var button = NewButton("button", Root, 100, 100, () => clicks++);
        // The caption is a child that covers the whole button, so it is hit first and the click
        // has to find its way up to the button.
        var caption = New<PlainText>("caption", (RectTransform)button.Transform, 0, 0, 100, 50);

        ClickAt(150, 125);
        Assert.Equal(1, clicks);
        Assert.Same(caption.Object, UiInput.HitsAt(new Vector2(150, 720 - 125))[0].Object);

        button.Interactable = false;
        ClickAt(150, 125);
        Assert.Equal(1, clicks);

        // Replace the event, then put the old one back with its listener.
        button.Interactable = true;
        // Each event object keeps its own listeners: the new one gets one click, and the old one,
        // once put back, gets its second.
        var (own, other) = (button.OnClick, 0);
        button.OnClick = new UiEvent();
        button.OnClick.Add(() => other++);
        ClickAt(150, 125);
        button.OnClick = own;
        ClickAt(150, 125);
        Assert.Equal((2, 1), (clicks, other));
    }

    [Fact]
    public void A_click_within_one_frame_counts()
    {
        var (clicks, taps) = (0, 0);
        NewButton("button", Root, 100, 100, () => clicks++);
        var tap = new TapRecogniser();
        // Changed can report other states too, so only Ended counts as a tap.
        tap.Changed += r => taps += r.State == GestureState.Ended ? 1 : 0;
        GestureHost.Add(tap);
        Move(150, 125);
        // No frame runs between this press and the release in Up, so the next frame has to notice
        // both.
        Hands.Press(Key.MouseLeft);
        Up();
        Frames(1);
        Assert.Equal((1, 1), (clicks, taps));
    }

    [Fact]
    public void A_release_elsewhere_is_no_click()
    {
        var clicks = 0;
        NewButton("button", Root, 100, 100, () => clicks++);
        // The button reaches from x = 100 to 200, so the press at 195 is inside and the release at
        // 203 is outside.
        Down(195, 145);
        Move(203, 145);
        Up();
        Assert.Equal(0, clicks);
    }

    [Fact]
    public void Dragging_a_button_in_a_list_scrolls_the_list_and_does_not_click()
    {
        var clicks = 0;
        var view = New<ScrollView>("view", Root, 0, 0, 200, 200);
        // The content is 600 high in a view of 200, which leaves 400 to scroll. Vertical is 1 at
        // the top and 0 at the bottom.
        view.Content = New("content", (RectTransform)view.Transform, 0, 0, 200, 600);
        NewButton("button", view.Content, 0, 150, () => clicks++);
        Host.Frame();
        Assert.Equal(1, view.Vertical);

        Down(50, 175);
        // Five pixels are too few to start a drag.
        Move(50, 170);
        Assert.Equal(1, view.Vertical);
        Move(50, 75);
        // The pointer is now 100 above the press, and 1 - 100 / 400 is 0.75. The range also allows
        // for a drag counted from the second place, 1 - 95 / 400 = 0.7625.
        Assert.InRange(view.Vertical, 0.74f, 0.77f);
        // This point is 10 below the view's lower edge. The content reaches down there, but
        // nothing may be hit.
        Assert.Empty(UiInput.HitsAt(new Vector2(50, 720 - 210)));
        // The pointer rests before the release, and the list must not move on by itself
        // afterwards.
        Frames(20);
        Up();
        Frames(20);
        Assert.Equal(0, clicks);
        Assert.InRange(view.Vertical, 0.74f, 0.77f);

        // The button began at 150 from the top and has moved up by about 100, so it now lies under
        // 75.
        ClickAt(50, 75);
        Assert.Equal(1, clicks);
        Hands.Turn(-100);
        Frames(2);
        Assert.Equal(0, view.Vertical);
        Assert.Equal(400, view.Content.AnchoredPosition.Y, 2);
        // Content smaller than the view leaves nothing to scroll, so the list must return to its
        // top.
        view.Content.SizeDelta = new Vector2(200, 100);
        Frames(1);
        Assert.Equal((1, 0), (view.Vertical, view.Content.AnchoredPosition.Y));
    }

    [Fact]
    public void Hits_come_in_drawing_order_over_nested_canvases()
    {
        var low = New<Image>("low", Root, 0, 0, 100, 100);
        var dialog = NewCanvas("dialog", Root, 3);
        var front = New<Image>("front", dialog, 0, 0, 100, 100);
        var fog = NewCanvas("fog", dialog, 2);
        var behind = New<Image>("behind", fog, 0, 0, 100, 100);
        var top = New<Image>("top", Root, 0, 0, 100, 100);
        var decoration = New<Image>("decoration", dialog, 0, 0, 100, 100);
        decoration.TakesHits = false;
        var invisible = New<Image>("invisible", Root, 0, 0, 100, 100);
        invisible.Color = Rgba.Clear;

        // The foremost comes first: the higher sorting order wins between canvases, and the later
        // sibling within one. A fully clear image is still hit; one with TakesHits false is not.
        Assert.Equal(["front", "behind", "invisible", "top", "low"], Names());

        top.Transform.SiblingIndex = 0;
        Assert.Equal(["front", "behind", "invisible", "low", "top"], Names());
        // The nested canvas now sorts above the one it stands in.
        fog.Object.Get<Canvas>()!.SortingOrder = 9;
        Assert.Equal(["behind", "front", "invisible", "low", "top"], Names());

        // A canvas without a raycaster keeps only its own graphics from being hit. A disabled canvas does so for the canvases inside it, too.
        dialog.Object.Get<UiRaycaster>()!.Enabled = false;
        Assert.Equal(["behind", "invisible", "low", "top"], Names());
        dialog.Object.Get<Canvas>()!.Enabled = false;
        Assert.Equal(["invisible", "low", "top"], Names());
        low.Object.Active = false;
        // No frame runs before the next check, so a destroyed object must stop being hit at once.
        EngineObject.Destroy(invisible.Object);
        Assert.Equal(["top"], Names());
        Pointer.Captured = true;
        Assert.Empty(Names());

        static IEnumerable<string> Names() => UiInput.HitsAt(new Vector2(50, 670)).Select(hit => hit.Object.Name);
    }

    [Fact]
    public void Enter_and_exit_come_in_pairs()
    {
        var log = new List<string>();
        var panel = New<Image>("panel", Root, 0, 0, 200, 200).Object.Add<Listener>();
        panel.Log = log;
        // Moving from the inner image to the bare panel stays within the panel, so the first two
        // moves log a single enter. Capturing the pointer at the end must bring the last exit.
        New<Image>("inner", (RectTransform)panel.Transform, 0, 0, 50, 50);
        Move(20, 20);
        Move(100, 100);
        Move(300, 300);
        Move(100, 100);
        Pointer.Captured = true;
        Frames(1);
        Assert.Equal(["enter", "exit", "enter", "exit"], log);
    }

    [Fact]
    public void A_failing_handler_is_logged_and_the_pointer_keeps_working()
    {
        var clicks = 0;
        NewButton("bad", Root, 0, 0, () => throw new InvalidOperationException("bad click"));
        NewButton("good", Root, 200, 0, () => clicks++);
        var field = New<Image>("field", Root, 400, 0, 100, 50).Object.Add<InputField>();
        field.OnEndEdit.Add(_ => throw new InvalidOperationException("bad end"));
        ClickAt(10, 10);
        // This click starts an edit in the field, and the next one ends it. The failure of the end
        // handler must not cost the good button its click.
        ClickAt(410, 10);
        ClickAt(210, 10);
        Assert.Equal(1, clicks);
        Assert.Collection(Complaints, text => Assert.Contains("bad click", text), text => Assert.Contains("bad end", text));
    }

    [Fact]
    public void A_click_handler_may_destroy_its_canvas()
    {
        // The button is destroyed together with its canvas while its own handler is still running.
        NewButton("button", Root, 0, 0, () => EngineObject.DestroyNow(Root.Object));
        ClickAt(10, 10);
        Frames(3);
        Assert.Empty(Complaints);
        Assert.Empty(UiInput.HitsAt(new Vector2(10, 710)));
    }

    /// <summary>
    /// Makes a button of 100 x 50; the image is the graphic that the pointer can hit.
    /// </summary>
    private Button NewButton(string name, RectTransform parent, float left, float top, Action click)
    {
        var button = New<Image>(name, parent, left, top, 100, 50).Object.Add<Button>();
        button.OnClick.Add(click);
        return button;
    }

    private sealed class Listener : SceneComponent, IPointerEnter, IPointerExit
    {
        public List<string> Log { get; set; } = [];

        public void OnPointerEnter(PointerEvent e) => Log.Add("enter");

        public void OnPointerExit(PointerEvent e) => Log.Add("exit");
    }
}
