/*
 * Checks the clickable widgets of one page: a fading switch, an animated toggle, a button bound to
 * Escape, captions and click sounds. The constructor builds the page and runs one frame so that
 * its components have started before a test touches them. Tests drive simulated mouse and keys,
 * run frames to let fades or animators move on, and then read colours, states and click counts.
 */
namespace ZelkUI.Tests.Widgets;

public class ButtonTests : KitFixture
{
    private readonly SceneObject _page;

    public ButtonTests()
    {
        _page = Assets.Get<Template>("Embeded/pfPage")!.Create();
        Frames(1);
    }

    /// <summary>
    /// Both Enable and Enabled lead from "off" to "on", and only Disable leads back. The switch's
    /// On picture starts fully transparent, and neither picture takes hits, so clicks land on the
    /// switch itself.
    /// </summary>
    protected override Dictionary<string, string> Content => new()
    {
        ["acToggle.animator.xml"] = """
            <animator start="off">
              <param name="Enable" kind="trigger"/><param name="Disable" kind="trigger"/><param name="Enabled" kind="trigger"/>
              <state name="off"/><state name="on"/>
              <go from="off" to="on" when="Enable"/><go from="off" to="on" when="Enabled"/><go from="on" to="off" when="Disable"/>
            </animator>
            """,
        ["pfPage"] = """
            <object name="Page">
              <Rect/><Canvas/><UiRaycaster/>
              <object name="Switch">
                <Rect position="-300 0"/><Image/><ToggleButton onImage="Switch/On" offImage="Switch/Off"/>
                <object name="On"><Rect/><Image color="#FFFFFF00" takesHits="false"/></object>
                <object name="Off"><Rect/><Image takesHits="false"/></object>
              </object>
              <object name="Toggle"><Rect/><Image/><Animator controller="Embeded/acToggle"/><AnimatedToggle/>
                <object name="Text"><Rect/><UILabel/></object></object>
              <object name="Close"><Rect position="300 0"/><Image/><UIButton label="Close/Text"/><EscapeKey/>
                <object name="Text"><Rect/><UILabel text="Close"/></object></object>
              <object name="Field"><Rect position="0 -200"/><Image/><InputField/></object>
            </object>
            """,
    };

    [Fact]
    public void A_switch_fades_its_pictures_even_while_the_game_is_paused()
    {
        var button = _page.InChildren<ToggleButton>()!;
        var clicks = 0;
        button.OnClick.Add(() => clicks++);
        // With the time scale at zero, a fade tied to game time would never move.
        Clock.TimeScale = 0;
        Click(button.Object);
        Frames(1);
        Assert.True(button.IsOn);
        // Shortly after the click the fade must be under way, neither at its start nor finished;
        // fifteen more frames complete it.
        Assert.InRange(Alpha("On"), 0.01f, 0.99f);
        Frames(15);
        Assert.Equal((1f, 0f, 1), (Alpha("On"), Alpha("Off"), clicks));

        // Setting the value by code swaps the pictures at once, without a fade, and does not count
        // as a click.
        button.IsOn = false;
        Assert.Equal((0f, 1f, 1), (Alpha("On"), Alpha("Off"), clicks));
        button.Interactable = false;
        Click(button.Object);
        // The disabled switch keeps its value, raises no click and is tinted darker; enabling it
        // restores plain white.
        Assert.Equal((false, 1, 0.78f), (button.IsOn, clicks, button.Object.Get<Image>()!.Color.R));
        button.Interactable = true;
        Assert.Equal(Rgba.White, button.Object.Get<Image>()!.Color);

        float Alpha(string name) => button.Object.Children.First(child => child.Name == name).Get<Image>()!.Color.A;
    }

    [Fact]
    public void An_animated_toggle_takes_clicks_once_it_is_set_up()
    {
        var toggle = _page.InChildren<AnimatedToggle>()!;
        // Clicks are ignored until Init gives the toggle its first value, so none can act on a
        // state not yet set.
        Assert.True(toggle.IgnoreClicks);
        toggle.Init(true);
        // The animator needs a few frames to take the trigger and reach the new state.
        Frames(3);
        Assert.Equal((true, true, false), (toggle.IsOn, IsState("on"), toggle.IgnoreClicks));
        Click(toggle.Object);
        Frames(3);
        Assert.Equal((false, true), (toggle.IsOn, IsState("off")));
        toggle.Label = "Sound";
        Assert.Equal("Sound", toggle.Object.InChildren<UILabel>()!.Text);

        bool IsState(string name) => toggle.Object.Get<Animator>()!.Current.Is(name);
    }

    [Fact]
    public void Escape_clicks_its_button_while_nothing_covers_it_and_nobody_types()
    {
        var button = _page.InChildren<UIButton>()!;
        var clicks = 0;
        button.OnClick.Add(() => clicks++);
        Escape();
        Assert.Equal(1, clicks);
        // A captured pointer does not stop Escape from reaching the button.
        Pointer.Captured = true;
        Escape();
        Assert.Equal(2, clicks);
        Pointer.Captured = false;

        _page.InChildren<InputField>()!.Select();
        Frames(1);
        // The first Escape is spent on leaving the input field, so the count stays at 2; the
        // second reaches the button and makes it 3.
        Escape();
        Assert.Equal(2, clicks);
        Escape();
        Assert.Equal(3, clicks);

        // Added last and stretched over the page, the cover lies in front of the button, and its
        // image takes the hit that would have found the button.
        var cover = new SceneObject("Cover", true);
        cover.Transform.SetParent(_page.Transform, false);
        ((RectTransform)cover.Transform).Stretch();
        cover.Add<Image>();
        Escape();
        Assert.Equal(3, clicks);
    }

    [Fact]
    public void A_caption_is_read_and_written()
    {
        var button = _page.InChildren<UIButton>()!;
        Assert.Equal("Close", button.Label);
        // A null caption is read back as an empty string.
        button.Label = null;
        Assert.Equal("", button.Label);
    }

    [Fact]
    public void A_click_by_mouse_or_key_makes_a_sound_unless_the_control_is_disabled()
    {
        // Placed above the other widgets so that a click on it cannot land on one of them.
        var holder = new SceneObject("Loud", true);
        holder.Transform.SetParent(_page.Transform, false);
        ((RectTransform)holder.Transform).AnchoredPosition = new(0, 300);
        holder.Add<Image>();
        var sound = holder.Add<ClickSound>();
        (sound.Clip, sound.DataSource) = (Silence(), Sounds);
        var button = holder.Add<Button>();
        // The click hides the button, as in dialogs that close themselves.
        button.OnClick.Add(() => holder.Active = false);
        Click(holder);
        // The click has hidden the holder, so it must be shown again before the key can act on it.
        holder.Active = true;
        UiInput.Selected = holder;
        Hands.Press(Key.Enter);
        Frames(1);
        // One sound for the mouse and one for the key, although the object was hidden during each
        // click.
        Assert.Equal(2, Sounds.Names.Count);
        holder.Active = true;
        button.Interactable = false;
        Click(holder);
        Assert.Equal(2, Sounds.Names.Count);
    }

    /// <summary>
    /// Press and release each get a frame, so a second call is seen as a new press and not as a key
    /// still held.
    /// </summary>
    private void Escape()
    {
        Hands.Press(Key.Escape);
        Frames(1);
        Hands.Release(Key.Escape);
        Frames(1);
    }

    /// <summary>
    /// Writes the smallest useful WAV file, a single silent 16-bit sample. The size in the header
    /// is 38: 4 for "WAVE", 8 + 16 for the format chunk and 8 + 2 for the data chunk.
    /// </summary>
    private AudioClip Silence()
    {
        var file = Path.Combine(DataFolder, "silence.wav");
        // The block closes the file before it is read back below.
        using (var wave = new BinaryWriter(File.Create(file)))
        {
            wave.Write("RIFF"u8);
            wave.Write(38);
            wave.Write("WAVEfmt "u8);
            // Two 16-bit fields are packed into one little-endian int where they adjoin: 1 | 1 <<
            // 16 is PCM with one channel, and 2 | 16 << 16 is 2 bytes per frame with 16 bits per
            // sample. The byte rate is 8000 * 2 = 16000.
            foreach (var number in new[] { 16, 1 | 1 << 16, 8000, 16000, 2 | 16 << 16 }) wave.Write(number);
            wave.Write("data"u8);
            wave.Write(2);
            wave.Write((short)0);
        }
        return AudioClip.FromFile(file)!;
    }
}
