/*
 * Drives toggles, sliders, text fields, dropdowns and scroll views through simulated pointer and
 * keyboard input, and checks their values, their events and which control is selected. A test
 * builds its controls under Root or a canvas of its own, in a space of 1280 x 720 with positions
 * counted from the upper left. Input goes in through Hands or helpers such as ClickAt and Strike.
 * Typed text and held keys take effect when a frame runs, so Frames follows them before anything
 * is checked.
 */
namespace Engine.Tests;

public class ControlTests : UiFixture
{
    [Fact]
    public void A_toggle_notifies_when_it_changes()
    {
        var heard = new List<bool>();
        var toggle = New<Image>("toggle", Root, 0, 0, 50, 50).Object.Add<Toggle>();
        toggle.Mark = New<Image>("mark", (RectTransform)toggle.Transform, 0, 0, 50, 50);
        toggle.OnChanged.Add(heard.Add);
        Assert.False(toggle.Mark.Enabled);
        ClickAt(10, 10);
        toggle.On = true;
        toggle.SetQuietly(false);
        toggle.On = true;
        Assert.True(toggle.Mark.Enabled);
        // The click and the last assignment are heard. Setting On to the value it already has is
        // no change, and SetQuietly changes the value without an event.
        Assert.Equal([true, true], heard);
    }

    [Fact]
    public void A_slider_follows_the_pointer_and_the_arrow_keys()
    {
        var heard = new List<float>();
        var slider = New<Image>("slider", Root, 100, 0, 200, 40).Object.Add<Slider>();
        (slider.Min, slider.Max) = (1, 11);
        slider.OnChanged.Add(heard.Add);
        slider.Bar = New("bar", (RectTransform)slider.Transform, 0, 0, 0, 0);
        ClickAt(200, 20);
        // The click lands 100 pixels into a width of 200, so the value is 1 + 0.5 * (11 - 1) = 6.
        Assert.Equal(6, slider.Value, 2);
        Assert.Equal(0.5f, slider.Bar.AnchorMax.X, 2);
        Down(200, 20);
        Move(500, 20);
        Up();
        // The pointer is far beyond the right end, and the value stops at Max.
        Assert.Equal(11, slider.Value);
        Strike(Key.Left);
        // An arrow key moves the value by 0.5 here, a twentieth of the range of 10.
        Assert.Equal(10.5f, slider.Value, 2);
        Hands.Press(Key.Left);
        Frames(1);
        // A held key steps once when it goes down and once more in each frame in which the window
        // reports a repeat. That makes three steps, from 10.5 down to 9.
        Hands.Window.Repeated.Add(Key.Left);
        Frames(2);
        Hands.Window.Repeated.Clear();
        Hands.Release(Key.Left);
        Assert.Equal(9, slider.Value, 2);
        slider.Value = 9;
        // Six changes: 6 from the click, 11 from the drag, 10.5 from the first key, then 10, 9.5
        // and 9. Pressing again at 200 and setting 9 once more change nothing and stay silent.
        Assert.Equal(6, heard.Count);
    }

    [Fact]
    public void A_text_field_takes_the_keyboard_until_Escape()
    {
        var (changes, ends) = (new List<string>(), new List<string>());
        var field = New<Image>("field", Root, 0, 0, 200, 40).Object.Add<InputField>();
        field.Placeholder = New<PlainText>("placeholder", (RectTransform)field.Transform, 0, 0, 200, 40);
        var label = New<PlainText>("label", (RectTransform)field.Transform, 0, 0, 200, 40);
        field.Limit = 5;
        field.OnChanged.Add(changes.Add);
        field.OnEndEdit.Add(ends.Add);

        // Nothing is selected yet, so this text must be lost and not turn up in the field later.
        Hands.Type("no");
        Frames(1);
        ClickAt(10, 10);
        Hands.Type("яž");
        Frames(1);
        // Both letters arrive in one frame, yet each reports a change of its own.
        Assert.Equal(["я", "яž"], changes);
        Assert.Equal("яž", label.Text);
        Assert.False(field.Placeholder.Enabled);

        // While the field has the keyboard, the game sees no key pressed.
        Hands.Press(Key.W);
        Frames(1);
        Assert.False(Keys.IsDown(Key.W));
        Hands.Release(Key.W);

        Strike(Key.Left);
        Hands.Type("abcdef");
        Frames(1);
        // The caret stands between the two letters after Left. With two of five places taken, only
        // "abc" of the six typed letters fits.
        Assert.Equal("яabcž", field.Text);
        Strike(Key.Backspace);
        Assert.Equal("яabž", field.Text);
        Strike(Key.Escape);
        Assert.Equal(["яabž"], ends);
        Assert.False(Keys.Typing);
        Hands.Type("x");
        Frames(1);
        Assert.Equal("яabž", field.Text);
    }

    [Fact]
    public void Keys_move_over_and_delete_whole_characters()
    {
        var field = New<Image>("field", Root, 0, 0, 200, 40).Object.Add<InputField>();
        field.Select();
        // An emoji of two chars, an accent in a char of its own, and an emoji that is joined from three.
        Hands.Type("a😀e\u0301👩‍👩‍👧b");
        Frames(1);
        // Left goes before "b" and Backspace removes the joined emoji. Two more Lefts pass the
        // accented letter and the first emoji, which Delete then removes. The caret is left behind
        // "a".
        foreach (var key in new[] { Key.Left, Key.Backspace, Key.Left, Key.Left, Key.Delete }) Strike(key);
        Assert.Equal("ae\u0301b", field.Text);
        Strike(Key.Right);
        Strike(Key.Backspace);
        Assert.Equal("ab", field.Text);
        // The limit counts chars and not visible characters: the emoji needs two, and 2 + 2 is
        // more than 3. It is refused as a whole, since half of it would be a broken surrogate.
        field.Limit = 3;
        Hands.Type("😀");
        Frames(1);
        Assert.Equal("ab", field.Text);
    }

    [Fact]
    public void The_caret_of_a_long_text_stays_in_view()
    {
        var field = New<Image>("field", Root, 100, 100, 200, 40).Object.Add<InputField>();
        var label = New<PlainText>("label", (RectTransform)field.Transform, 10, 0, 180, 40);
        field.Text = "a text that is much longer than its field";
        field.Select();
        Frames(1);
        // The field puts its caret under the label as first child. It is looked up after a frame
        // has run with the field selected.
        var caret = (RectTransform)label.Object.Children[0].Transform;
        // The label reaches from 110 to 290, so the caret at the end of the long text must stand
        // just inside its right edge.
        Assert.InRange(caret.Position.X, 280, 290);
        Strike(Key.Home);
        Assert.Equal(110, caret.Position.X, 1);
        Strike(Key.End);
        Strike(Key.Enter);
        // Ending the edit with Enter puts the label back to its unscrolled place, though the caret
        // was at the end.
        Assert.Equal(110, label.Transform.Position.X, 1);
    }

    [Fact]
    public void A_value_may_be_set_before_its_limits()
    {
        var slider = New<Slider>("slider", Root, 0, 0, 100, 20);
        // The limits that hold at this moment must not cut the value for good, or the order in
        // which a caller sets Value and Max would matter. The dropdown below keeps an index in the
        // same way before it has options.
        slider.Value = 50;
        slider.Max = 100;
        Assert.Equal(50, slider.Value);
        var dropdown = New<Dropdown>("dropdown", Root, 0, 0, 100, 20);
        dropdown.Value = 1;
        dropdown.Options.AddRange([new Option("a"), new Option("b")]);
        Assert.Equal(1, dropdown.Value);
    }

    [Fact]
    public void A_dropdown_opens_above_its_canvas_and_closes_with_a_choice()
    {
        var heard = new List<int>();
        var dialog = NewCanvas("dialog", Root, 5);
        var dropdown = New<Image>("dropdown", dialog, 0, 0, 200, 50).Object.Add<Dropdown>();
        dropdown.Caption = New<PlainText>("caption", (RectTransform)dropdown.Transform, 0, 0, 200, 50);
        dropdown.Options.AddRange([new Option("one"), new Option("two"), new Option("three")]);
        dropdown.ItemHeight = 50;
        dropdown.OnChanged.Add(heard.Add);
        // Lies right where the list will open and comes later in the same canvas, so the list is
        // reachable only if it is drawn and hit above its own canvas.
        New<Image>("over it", dialog, 0, 50, 300, 300);

        ClickAt(10, 10);
        Assert.True(dropdown.IsOpen);
        // The list starts at 50, below the dropdown, with items 50 high. The second item reaches
        // from 100 to 150, and 125 is its middle.
        ClickAt(10, 125);
        Assert.False(dropdown.IsOpen);
        Assert.Equal([1], heard);
        Assert.Equal("two", dropdown.Caption.Text);
        Move(10, 10);
        Strike(Key.MouseRight);
        Assert.False(dropdown.IsOpen);
        ClickAt(10, 10);
        // A click outside the open list closes it without a choice, so nothing more is heard.
        ClickAt(600, 600);
        Assert.False(dropdown.IsOpen);
        Assert.Equal([1], heard);
    }

    [Fact]
    public void A_list_scrolls_to_the_control_that_the_keys_select()
    {
        var view = New<ScrollView>("view", Root, 0, 100, 100, 120);
        view.Content = New("content", (RectTransform)view.Transform, 0, 0, 100, 500);
        for (var i = 0; i < 10; i++) New<Image>($"{i}", view.Content, 0, i * 50, 100, 50).Object.Add<Button>();
        for (var i = 0; i < 5; i++) Strike(Key.Down);
        Assert.Equal("4", UiInput.Selected?.Name);
        // The first Down selects row 0 and the fifth row 4, which ends at 250. The view is 120
        // high and scrolls just far enough to show that edge. Going back up to row 0 ends at
        // Vertical 1, the top.
        Assert.Equal(250 - 120, view.Content.AnchoredPosition.Y, 1);
        for (var i = 0; i < 4; i++) Strike(Key.Up);
        Assert.Equal(1, view.Vertical);
    }

    [Fact]
    public void Up_and_down_lead_from_row_to_row_and_change_no_value()
    {
        var language = Add<Dropdown>("language", 0, 0, 400, 50);
        language.Options.AddRange([new Option("one"), new Option("two")]);
        Add<Button>("aside", 900, 70, 100, 76);
        Add<Button>("farther aside", 1100, 80, 100, 50);
        Add<Button>("below", 0, 160, 400, 50);
        Add<Button>("tall", 450, 0, 100, 400);
        // "aside" is far to the right, but its top at 70 lies between "language" and "below", so
        // it is a row of its own. "tall" spans all the rows and is passed over, and the last Down
        // finds nothing lower and stays.
        Assert.Equal(["language", "aside", "below", "below"], Go(Key.Down, 4));
        Assert.Equal(["aside", "language"], Go(Key.Up, 2));
        Assert.Equal(["tall", "aside", "farther aside"], Go(Key.Right, 3));
        // The keys went past the closed dropdown without choosing another option. Only Enter opens
        // it.
        Assert.Equal(0, language.Value);
        UiInput.Selected = language.Object;
        Strike(Key.Enter);
        Assert.True(language.IsOpen);

        T Add<T>(string name, float left, float top, float width, float height) where T : SceneComponent =>
            New<Image>(name, Root, left, top, width, height).Object.Add<T>();

        List<string?> Go(Key key, int times)
        {
            var way = new List<string?>();
            for (var i = 0; i < times; i++)
            {
                Strike(key);
                way.Add(UiInput.Selected?.Name);
            }
            return way;
        }
    }

    [Fact]
    public void A_key_that_frees_the_pointer_while_it_is_held_selects_nothing()
    {
        New<Image>("button", Root, 0, 0, 100, 50).Object.Add<Button>();
        Pointer.Captured = true;
        Hands.Press(Key.Tab);
        Frames(1);
        // Tab went down while the pointer was captured. Its repeats must not start a selection
        // once the pointer is free, as the player pressed it for something else.
        Pointer.Captured = false;
        Hands.Window.Repeated.Add(Key.Tab);
        Frames(3);
        Assert.Null(UiInput.Selected);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_field_that_is_switched_off_or_hidden_gives_the_keyboard_back(bool hidden)
    {
        var dialog = NewCanvas("dialog", Root, 5);
        var field = New<Image>("field", dialog, 0, 0, 200, 40).Object.Add<InputField>();
        ClickAt(10, 10);
        Assert.True(Keys.Typing);
        if (hidden) dialog.Object.Get<Canvas>()!.Enabled = false;
        else field.Interactable = false;
        // Typed before the next frame, so the field has to give up the keyboard before it takes in
        // that frame's text.
        Hands.Type("x");
        Frames(1);
        Assert.Equal("", field.Text);
        Assert.False(Keys.Typing);
    }

    [Fact]
    public void Keys_move_within_the_front_canvas()
    {
        var clicked = new List<string>();
        Add("behind", Root, 0);
        var dialog = NewCanvas("dialog", Root, 5);
        New<Image>("cover", dialog, 0, 0, 1280, 720);
        Add("first", dialog, 0);
        Add("second", dialog, 100);
        // "behind" and "first" have the same place and size. Only the canvas decides that the keys
        // start in the dialog.
        Strike(Key.Down);
        Assert.Equal("first", UiInput.Selected?.Name);
        Strike(Key.Down);
        Strike(Key.Down);
        Strike(Key.Enter);
        Strike(Key.Tab);
        Strike(Key.Enter);
        // The third Down stays on "second", so Enter clicks that one. Tab goes on from the last
        // control to the first.
        Assert.Equal(["second", "first"], clicked);

        // A control that another canvas covers can't be pressed with Enter either.
        New<Image>("lock", NewCanvas("lock", null, 10), 0, 0, 1280, 720);
        Strike(Key.Enter);
        Assert.Equal(2, clicked.Count);

        // A control on a disabled canvas can't be selected.
        Scenes.Find("lock")!.Active = dialog.Object.Get<Canvas>()!.Enabled = false;
        Strike(Key.Down);
        Assert.Equal("behind", UiInput.Selected?.Name);

        void Add(string name, RectTransform parent, float top)
        {
            var button = New<Image>(name, parent, 0, top, 100, 50).Object.Add<Button>();
            button.OnClick.Add(() => clicked.Add(name));
        }
    }
}
