/*
 * Feeds keys, typed text, mouse movement and window changes into the headless input and checks
 * what the game reads afterwards. Input reaches Keys, Pointer and Display when a frame runs, so
 * the tests change the input, run a frame and then assert.
 */
namespace Engine.Tests;

public sealed class InputTests : HostFixture
{
    [Fact]
    public void A_key_goes_down_stays_and_goes_up()
    {
        Hands.Press(Key.W);
        Host.Frame();
        // WentDown and WentUp hold for a single frame, IsDown for as long as the key is held.
        Assert.True(Keys.WentDown(Key.W) && Keys.IsDown(Key.W) && !Keys.WentUp(Key.W));
        Assert.Equal(1, Keys.Axis("Vertical"));
        Host.Frame();
        Assert.True(!Keys.WentDown(Key.W) && Keys.IsDown(Key.W));
        Hands.Release(Key.W);
        Host.Frame();
        Assert.True(Keys.WentUp(Key.W) && !Keys.IsDown(Key.W));
        Host.Frame();
        Assert.False(Keys.WentUp(Key.W));
    }

    [Fact]
    public void A_text_field_takes_the_keyboard_but_not_the_mouse()
    {
        Keys.Typing = true;
        Hands.Press(Key.W);
        Hands.Press(Key.MouseLeft);
        Hands.Type("wß");
        Host.Frame();
        Assert.False(Keys.IsDown(Key.W));
        Assert.True(Keys.IsDown(Key.MouseLeft));
        // Struck still reports a key that IsDown hides during typing.
        Assert.True(Keys.Struck(Key.W));
        Assert.Equal("wß", Keys.Typed);
    }

    [Fact]
    public void The_key_that_ends_the_typing_does_nothing_else()
    {
        Keys.Typing = true;
        Hands.Press(Key.Escape);
        Host.Frame();
        // Typing ends in the same frame in which Escape went down, and that press must stay hidden
        // even so. Only a key pressed for the next frame counts again.
        Keys.Typing = false;
        Assert.False(Keys.WentDown(Key.Escape));
        Hands.Press(Key.W);
        Host.Frame();
        Assert.True(Keys.WentDown(Key.W));
    }

    [Fact]
    public void Losing_the_focus_releases_keys_and_pointer()
    {
        Pointer.Captured = true;
        Hands.Press(Key.W);
        Host.Frame();
        Assert.True(Hands.Captured);

        // W is never released by hand. The lost focus alone must make it go up, and the capture
        // must come back by itself with the focus.
        Hands.Window.Focused = false;
        Host.Frame();
        Assert.True(Keys.WentUp(Key.W) && !Pointer.Captured && !Hands.Captured);

        Hands.Window.Focused = true;
        Host.Frame();
        Assert.True(Pointer.Captured && Hands.Captured);
    }

    [Fact]
    public void A_captured_pointer_looks_around()
    {
        Hands.Look(new Vector2(12, -3));
        Host.Frame();
        Assert.Equal(new Vector2(12, -3), Pointer.Delta);
        Host.Frame();
        Assert.Equal(Vector2.Zero, Pointer.Delta);
    }

    [Fact]
    public void The_game_learns_the_size_of_the_window_and_that_it_is_minimised()
    {
        var listener = new SceneObject("listener").Add<Listener>();
        Hands.Window.Width = 2560;
        Hands.Window.Minimised = true;
        Host.Frame();
        Assert.Equal(2560, Display.Width);
        Assert.Equal(1, listener.Pauses);
    }

    private sealed class Listener : SceneComponent
    {
        public int Pauses { get; private set; }

        /// <summary>
        /// Counts only the calls that begin a pause, so a call with false would not show.
        /// </summary>
        protected override void OnAppPause(bool paused) => Pauses += paused ? 1 : 0;
    }
}
