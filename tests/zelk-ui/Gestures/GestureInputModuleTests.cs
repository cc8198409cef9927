/*
 * Drives a GestureInputModule with a simulated mouse to check who gets a press that a button, a
 * list or a slider could take. Each test first turns off the fixture's Pointer object, so that the
 * new module handles the input in its place. The interface comes from the templates in Content,
 * and Pull makes the whole gesture from pixel (640, 360), which lies on both templates.
 */
namespace ZelkUI.Tests.Gestures;

public class GestureInputModuleTests : KitFixture
{
    protected override Dictionary<string, string> Content => new()
    {
        ["pfList"] = """
            <object name="List">
              <Rect size="200 200"/><Canvas/><UiRaycaster/>
              <object name="Scroll">
                <Rect size="200 200"/><ScrollView content="Scroll/Content"/>
                <object name="Content">
                  <Rect anchors="0 1 1 1" pivot="0.5 1" size="0 600"/>
                  <object name="Button"><Rect anchors="0 1 1 1" pivot="0.5 1" size="0 200"/><Image/><Button/></object>
                </object>
              </object>
            </object>
            """,
        ["pfDialog"] = """
            <object name="Dialog">
              <Rect size="200 200"/><Canvas sortingOrder="5"/><UiRaycaster/>
              <object name="Slider"><Rect size="200 200"/><Image/><Slider/></object>
            </object>
            """,
    };

    [Fact]
    public void A_drag_on_a_button_scrolls_its_list_and_a_short_press_clicks_it()
    {
        Scenes.Find("Pointer")!.Active = false;
        new SceneObject("Gestures").Add<GestureInputModule>();
        var list = Assets.Get<Template>("Embeded/pfList")!.Create();
        var (button, scroll) = (list.InChildren<Button>()!, list.InChildren<ScrollView>()!);
        var clicks = 0;
        button.OnClick.Add(() => clicks++);
        Frames(2);

        // The content is 600 high in a view of 200, which leaves 400 to scroll, so 60 pixels take
        // Vertical from 1 to about 0.85.
        Pull(new Vector2(0, 60));
        Assert.Equal(0, clicks);
        Assert.InRange(scroll.Vertical, 0.5f, 0.95f);
        Pull(new Vector2(0, 5));
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void A_slider_of_a_dialog_does_not_scroll_the_list_behind_it()
    {
        Scenes.Find("Pointer")!.Active = false;
        new SceneObject("Gestures").Add<GestureInputModule>();
        var scroll = Assets.Get<Template>("Embeded/pfList")!.Create().InChildren<ScrollView>()!;
        // Sorting order 5 puts the dialog in front, so the pull starts over both and only the
        // slider may react.
        var dialog = Assets.Get<Template>("Embeded/pfDialog")!.Create();
        dialog.Add<UIDialog>();
        Frames(2);

        Pull(new Vector2(50, 50));
        Assert.Equal(1, scroll.Vertical);
        // The middle of the slider plus 50 of its 200 units gives about 0.75.
        Assert.InRange(dialog.InChildren<Slider>()!.Value, 0.6f, 0.9f);
    }

    private void Pull(Vector2 way)
    {
        Hands.MoveTo(new Vector2(640, 360));
        Hands.Press(Key.MouseLeft);
        // Without this frame the module would first see the button down at the end point, and
        // there would be no drag.
        Frames(1);
        Hands.MoveTo(new Vector2(640, 360) + way);
        Frames(10);
        Hands.Release(Key.MouseLeft);
        Frames(2);
    }
}
