/*
 * Checks the ways of asking the player for text: KeyboardService on top of a touch keyboard, a
 * text field for desktop use, and a fake for tests. The constructor replaces the static
 * TouchKeyboard.Opener, so each keyboard that is opened lands in _opened, where a test can set its
 * text and status as a player would. The callbacks write to _answers. Type and Enter run the
 * frames in which the answer is noticed.
 */
namespace ZelkUI.Tests.Keyboard;

public sealed class KeyboardTests : KitFixture
{
    private readonly List<TouchKeyboard> _opened = [];
    private readonly List<string> _answers = [];

    public KeyboardTests()
    {
        TouchKeyboard.Opener = text =>
        {
            _opened.Add(new TouchKeyboard { Text = text });
            return _opened[^1];
        };
        Container.RegisterModule(new InputModule());
        Container.RegisterSingleton<KeyboardService>();
    }

    protected override Dictionary<string, string> Content => [];

    public override void Dispose()
    {
        // Opener is static, so it must not keep pointing at the list of a finished test. Returning
        // null means that no keyboard is available.
        TouchKeyboard.Opener = _ => null;
        base.Dispose();
    }

    /// <summary>
    /// A negative limit means none. "ab..." is two letters and three dots, a limit of 3 leaves no
    /// room for dots, and the emoji take two chars each, so a cut after two chars would split one
    /// and only "a" stays.
    /// </summary>
    [Theory]
    [InlineData(5, "abcde", null)]
    [InlineData(-1, " as typed ", null)]
    [InlineData(5, "abcdefgh", "ab...")]
    [InlineData(5, "  abc  ", "abc")]
    [InlineData(3, "abcdefgh", "abc")]
    [InlineData(5, "a\U0001F600\U0001F600b", "a...")]
    public void A_text_over_the_limit_is_cut_and_shown_again(int limit, string typed, string? shownAgain)
    {
        var keyboard = Container.Resolve<KeyboardService>();
        keyboard.StartInput(_answers.Add, "", limit);
        Type(typed);
        if (shownAgain != null)
        {
            // A text over the limit is not an answer yet; the player has to confirm the shortened
            // one.
            Assert.Empty(_answers);
            Assert.Equal(shownAgain, _opened[1].Text);
            Type(shownAgain);
        }
        Assert.Equal([shownAgain ?? typed], _answers);
    }

    [Fact]
    public void A_cancelled_keyboard_answers_and_a_dropped_or_absent_one_does_not()
    {
        var keyboard = Container.Resolve<KeyboardService>();
        keyboard.StartInput(_answers.Add, "kept");
        _opened[0].Status = TouchKeyboardStatus.LostFocus;
        Frames(2);
        Assert.Empty(_answers);
        _opened[0].Status = TouchKeyboardStatus.Canceled;
        Frames(2);
        // Cancelling answers with the text the input began with.
        Assert.Equal(["kept"], _answers);

        keyboard.StartInput(_answers.Add);
        keyboard.Destroy();
        // This keyboard finishes after Destroy, so its text must not reach the callback.
        Type("lost");
        TouchKeyboard.Opener = _ => null;
        keyboard.StartInput(_answers.Add);
        Frames(2);
        Assert.Equal(["kept"], _answers);
    }

    [Fact]
    public void The_text_field_takes_letters_up_to_the_limit_and_disappears_after_Enter()
    {
        Screens.LoadScreen<Screen>();
        var adapter = new StandaloneKeyboardAdapter();
        adapter.StartInput(text =>
        {
            _answers.Add(text);
            // Starts the next input inside the callback of the first; closing the first field must
            // not close the new one.
            if (_answers.Count == 1) adapter.StartInput(_answers.Add, "again");
        }, "ab", 4);
        foreach (var letter in new[] { "c", "d", "e" })
        {
            Hands.Type(letter);
            Frames(1);
        }
        Enter();
        // "ab" leaves room for two letters under the limit of 4, so "e" is dropped.
        Assert.Equal(["abcd"], _answers);
        Enter();
        Assert.Equal(["abcd", "again"], _answers);
        Assert.Null(Scenes.FindFirst<InputField>());
    }

    [Fact]
    public void The_fake_keyboard_answers_with_each_message()
    {
        var fake = Root.Add<FakeKeyboardAdapter>();
        fake.StartInput(_answers.Add);
        (fake.Message, fake.Message) = ("a", "b");
        // Each assignment to Message answers at once, until Destroy drops the callback.
        fake.Destroy();
        fake.Message = "c";
        Assert.Equal(["a", "b"], _answers);
    }

    private void Type(string text)
    {
        (_opened[^1].Text, _opened[^1].Status) = (text, TouchKeyboardStatus.Done);
        Frames(2);
    }

    private void Enter()
    {
        Hands.Press(Key.Enter);
        Frames(1);
        Hands.Release(Key.Enter);
        Frames(2);
    }

    [UIController("Screen")]
    private sealed class Screen : SceneComponent;
}
