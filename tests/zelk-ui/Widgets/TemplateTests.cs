/*
 * Drives the kit's dialog, button, dropdown and panel frame with simulated input, then reads the
 * scene to see how they reacted. The constructor loads the Stage screen, and Put creates a kit
 * template under that screen's canvas. The tests change input or state, run frames so that the
 * widgets can react, and only then assert. xUnit makes a new instance for each test, so no test
 * sees another's stage.
 */
namespace ZelkUI.Tests.Widgets;

/// <summary>Tests the templates that all screens are made of, with mouse and keys.</summary>
public class TemplateTests : KitFixture
{
    private readonly Stage _stage;

    public TemplateTests() => _stage = Screens.LoadScreen<Stage>();

    protected override Dictionary<string, string> Content => [];
    protected override string ContentFolder => "content";

    [Fact]
    public void A_dialog_grows_with_its_text_and_is_gone_after_it_has_closed()
    {
        var dialogs = Container.Resolve<DialogManager>();
        dialogs.Show<Question>();
        Assert.True(Host.RunUntil(() => dialogs.IsDialogReady(typeof(Question)), 2));
        // These frames let the opening finish; full opacity and a scale of 1 are asserted before
        // the height is taken as the baseline for the growth checks.
        Frames(30);
        var question = dialogs.GetDialog<Question>()!;
        var message = question.Object.AllInChildren<UILabel>().First(label => label.Name == "Message");
        Assert.Equal((1, 1), (message.RendererAlpha, question.Window.LocalScale.X));
        var height = question.Window.Size.Y;
        message.StyledText = string.Join(' ', Enumerable.Repeat("Something moves behind the door.", 20));
        Frames(2);
        Assert.True(question.Window.Size.Y > height + 100);

        // A very long text scrolls, and the buttons stay on the screen.
        message.StyledText = string.Join(' ', Enumerable.Repeat("Something moves behind the door.", 200));
        Frames(2);
        // The window must keep growing with the text, by at least 200 over the baseline, yet stop
        // at 1000 although the text is now ten times as long.
        Assert.InRange(question.Window.Size.Y, height + 200, 1000);
        var top = message.Transform.Position.Y;
        Hands.MoveTo(new Vector2(640, 360));
        Hands.Turn(-3);
        Frames(1);
        Assert.True(message.Transform.Position.Y > top + 50);

        // Stopped game time must not keep the dialog from closing, so the closing can't rely on
        // scaled time.
        Clock.TimeScale = 0;
        dialogs.Hide(question);
        Assert.True(Host.RunUntil(() => !dialogs.HasAnyDialog(), 2));
        Assert.Equal(["sndOpen", "sndClose"], Sounds.Names);
        Frames(1);
        Assert.Null(Scenes.FindFirst<Question>());
        Assert.Null(Scenes.Find("pfEmbededDialogBack"));
    }

    [Fact]
    public void A_button_shrinks_when_pressed_shows_a_ring_for_keys_and_dims_its_caption()
    {
        var button = Put("pfButton").Get<Button>()!;
        Frames(1);
        var ring = button.Object.Children.First(child => child.Name == "Ring").Get<Image>()!;
        var clicks = 0;
        button.OnClick.Add(() => clicks++);
        var corners = new Vector3[4];
        ((RectTransform)button.Transform).Corners(corners);
        // The pixel in the corner, which the button doesn't cover while it is pressed and smaller.
        Hands.MoveTo(new Vector2(corners[0].X, corners[0].Y) + Vector2.One);
        Hands.Press(Key.MouseLeft);
        Frames(10);
        Assert.Equal(0.96f, button.Transform.LocalScale.X, 0.001f);
        Assert.False(ring.Enabled);
        // The release happens where the shrunken button no longer reaches, and it must still count
        // as exactly one click.
        Hands.Release(Key.MouseLeft);
        Frames(10);
        Assert.Equal((1, 1), (button.Transform.LocalScale.X, clicks));

        // With nothing selected, Tab has to pick the button itself. The ring then shows, while the
        // mouse press above left it off.
        UiInput.Selected = null;
        Strike(Key.Tab);
        Assert.Same(button.Object, UiInput.Selected);
        Assert.True(ring.Enabled);

        var caption = button.Object.InChildren<UILabel>()!;
        button.Interactable = false;
        Frames(1);
        Assert.InRange(caption.Tint.A, 0.1f, 0.9f);
        button.Interactable = true;
        Frames(1);
        Assert.Equal(1, caption.Tint.A);
    }

    [Fact]
    public void A_dropdown_is_opened_chosen_from_and_closed_by_keys()
    {
        var dropdown = Put("pfDropdown").Get<Dropdown>()!;
        dropdown.Options.AddRange([new Option("one"), new Option("two"), new Option("three")]);
        dropdown.Refresh();
        Frames(1);
        Strike(Key.Tab);
        Strike(Key.Enter);
        Assert.True(dropdown.IsOpen);
        // Two steps down from the first option reach index 2, and Enter both takes that option and
        // closes the list.
        Strike(Key.Down);
        Strike(Key.Down);
        Strike(Key.Enter);
        Assert.Equal((false, 2, "three"), (dropdown.IsOpen, dropdown.Value, dropdown.Caption!.Text));
        // Enter opens the list again and Escape leaves it: the value stays 2 and the selection is
        // back on the dropdown.
        Strike(Key.Enter);
        Strike(Key.Escape);
        Assert.Equal((false, 2), (dropdown.IsOpen, dropdown.Value));
        Assert.Same(dropdown.Object, UiInput.Selected);
    }

    [Fact]
    public void A_frame_keeps_its_corners_at_every_size()
    {
        var frame = Assets.Get<Sprite>("Embeded/Kit/txPanel")!;
        Assert.Equal((new Vector4(28), 96f, 192), (frame.Border, frame.Width, frame.Texture.Width));
    }

    private SceneObject Put(string name) =>
        Assets.Get<Template>("Embeded/Kit/" + name)!.Create(_stage.Object.InChildren<Canvas>()!.Transform);

    /// <summary>
    /// Press and release fall in different frames, so the key is seen held for one frame; two more
    /// pass before the caller asserts.
    /// </summary>
    private void Strike(Key key)
    {
        Hands.Press(key);
        Frames(1);
        Hands.Release(key);
        Frames(2);
    }

    [UIController("Stage")]
    private sealed class Stage : SceneComponent;

    [UIController("Kit/pfDialog@embeded")]
    private sealed class Question : SceneComponent
    {
        [UIComponentBinding("Window")] public RectTransform Window = null!;
    }
}
