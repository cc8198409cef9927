/*
 * Drives the dialog manager through clicks, keys and direct calls, and checks which dialogs open,
 * in which order they close and what they leave in the scene. Show queues a dialog behind those
 * already shown with it, while ShowModal opens one on top of the others. Because loading and
 * animations take frames, most steps wait with Opened or AllClosed before the next one. Results
 * are read from the Events list, the click count of the Stage and searches of the scene.
 */
namespace ZelkUI.Tests.Dialogs;

public class DialogTests : DialogFixture
{
    /// <summary>
    /// One parameter that is null, meant for the dialog's next type. A bare null would be taken as
    /// no array at all.
    /// </summary>
    private static readonly object?[] _noNext = [null];

    [Fact]
    public void Nested_dialogs_open_and_close_by_clicks_and_leave_nothing_behind()
    {
        Host.Frame();
        var before = Everything();
        Dialogs.Show<Plain>(typeof(Moving));
        var first = Opened<Plain>();
        // The stage's button fills the window and lies under the dialog, so a count of 0 shows
        // that the click was held back.
        Click(Stage.Button);
        Assert.Equal(0, Stage.Clicks);
        Click(first.Next);
        var second = Opened<Moving>();
        // Each dialog brings a fog directly below it: fog 2, dialog 3, fog 4, dialog 5.
        Assert.Equal((3, 5), (OrderOf(first), OrderOf(second)));
        Assert.Equal([2, 4], Scenes.FindAll<UIFog>().Select(OrderOf).Order());
        Assert.True(Dialogs.IsDialogTop(typeof(Moving)));

        Click(second.CloseButton);
        // The closing animation has only begun, and input stays locked meanwhile. The first dialog
        // is clicked only once the second has gone.
        Assert.True(Locked);
        Assert.True(Host.RunUntil(() => !Dialogs.HasDialog<Moving>(), 1));
        Click(first.CloseButton);
        AllClosed();
        Frames(20);
        Assert.Equal(["+Plain", "+Moving", "-Moving", "-Plain"], Events);
        // Parts of the input lock are left out of the comparison; everything else must be as it
        // was before the first dialog.
        Assert.Equal(before, Everything().Where(part => !part.StartsWith("InputLockFog", StringComparison.Ordinal)));
        Click(Stage.Button);
        Assert.Equal(1, Stage.Clicks);
    }

    [Fact]
    public void Keys_reach_only_the_buttons_of_the_top_dialog()
    {
        // The stage's button keeps the selection while the dialog opens. Enter must not press it,
        // neither during loading nor once the dialog is open.
        UiInput.Selected = Stage.Button;
        Dialogs.Show<Plain>(typeof(Plain));
        Strike(Key.Enter);
        Opened<Plain>();
        Strike(Key.Enter);
        Assert.Equal(0, Stage.Clicks);
        // Next lies left and Close right, so two strikes to the right end on Close. Had Enter
        // pressed Next, a second "+Plain" would be among the events.
        Strike(Key.Right);
        Strike(Key.Right);
        Strike(Key.Enter);
        AllClosed();
        Assert.Equal(["+Plain", "-Plain"], Events);
    }

    [Fact]
    public void Enter_presses_the_main_button_unless_another_one_is_selected()
    {
        Stage.Button.Get<Button>()!.OnClick.Add(() => Dialogs.ShowModal<Escaped>(_noNext));
        UiInput.Selected = Stage.Button;
        Strike(Key.Enter);
        Opened<Escaped>();
        // Selects Next, so Enter goes to it and not to the main button, and the dialog stays open.
        Strike(Key.Left);
        Strike(Key.Enter);
        Assert.True(Dialogs.HasDialog<Escaped>());
        // A selected button outside the dialog doesn't count, so Enter falls to the dialog's main
        // button. The stage keeps its single click from the start.
        UiInput.Selected = Stage.Button;
        Strike(Key.Enter);
        AllClosed();
        Assert.Equal(1, Stage.Clicks);
    }

    [Fact]
    public void Escape_closes_one_thing_at_a_time()
    {
        // Opened once just to load the template.
        Dialogs.ShowModal<Escaped>(_noNext);
        Opened<Escaped>();
        Stage.Button.Add<EscapeKey>();
        Dialogs.HideAll();
        AllClosed();
        Frames(2);
        // The dialog's template is already loaded, so the dialog opens in the frame of the key press.
        Stage.Button.Get<Button>()!.OnClick.Add(() => Dialogs.ShowModal<Escaped>(_noNext));
        // The strike clicks the stage's button, which opens a dialog. The same key press must not
        // close that dialog at once.
        Strike(Key.Escape);
        var lower = Opened<Escaped>();
        // This component is newer than the dialog's own, so it reads the keys after it.
        Stage.Button.Add<EscapeKey>();
        Dialogs.ShowModal<Escaped>(_noNext);
        Frames(2);
        // Two dialogs of this type are open, each with a dropdown. This takes the one that isn't
        // inside the lower dialog.
        var dropdown = Scenes.FindAll<Dropdown>().Single(found => !found.Object.InParents<Escaped>()!.Equals(lower));
        dropdown.Options.Add(new Option("A"));
        dropdown.Open();
        Frames(2);
        Strike(Key.Escape);
        // The first strike closes only the open list and leaves both dialogs. The next two take
        // the upper and then the lower dialog.
        Assert.Equal((false, 2), (dropdown.IsOpen, Scenes.FindAll<Escaped>().Count()));
        Strike(Key.Escape);
        Assert.Same(lower, Assert.Single(Scenes.FindAll<Escaped>()));
        Strike(Key.Escape);
        AllClosed();
        // Only the first Escape reached the stage; its two key components stayed quiet while
        // dialogs were open.
        Assert.Equal(1, Stage.Clicks);
    }

    [Fact]
    public void Dialogs_opened_with_Show_wait_for_each_other()
    {
        // Three requests in a row: the second opens when the first has closed, and the third is
        // still waiting when HideAll drops it, so it leaves no event.
        Dialogs.Show<Plain>(_noNext);
        Dialogs.Show<Moving>(_noNext);
        Dialogs.Show<NoClose>(_noNext);
        Dialogs.Hide(Opened<Plain>());
        Opened<Moving>();
        Dialogs.HideAll();
        AllClosed();
        Frames(10);
        Assert.Equal(["+Plain", "-Plain", "+Moving", "-Moving"], Events);
    }

    /// <summary>
    /// The seconds are the longest time that closing may take. A dialog without an animator is
    /// nearly immediate, while Endless never reaches an end of its animation and needs a longer
    /// limit.
    /// </summary>
    [Theory]
    [InlineData(typeof(Plain), 0.1)]
    [InlineData(typeof(Moving), 1)]
    [InlineData(typeof(NoClose), 1)]
    [InlineData(typeof(Endless), 4)]
    public void A_dialog_closes_in_the_paused_game_whatever_its_animator_can_do(Type type, double seconds)
    {
        // With a time scale of 0 anything that waits on scaled game time would never finish.
        Clock.TimeScale = 0;
        Dialogs.Show(type, _noNext);
        Assert.True(Host.RunUntil(() => Dialogs.IsDialogReady(type) && !Locked, 1));
        Dialogs.Hide(Dialogs.GetDialog(type)!);
        Assert.True(Host.RunUntil(() => !Dialogs.HasAnyDialog() && !Locked, seconds));
        Frames(2);
        Assert.Empty(Scenes.FindAll<UIDialog>());
        Assert.Empty(Scenes.FindAll<UIFog>());
    }

    [Fact]
    public void A_dialog_hidden_while_it_loads_never_shows()
    {
        Dialogs.Show<Moving>(_noNext);
        Dialogs.HideAll();
        // Both events have come before a single frame has run, so a listener can hear of a dialog
        // whose view was never made.
        Assert.Equal(["+Moving", "-Moving"], Events);
        Frames(10);
        Assert.False(Locked || Dialogs.Loading);
        Assert.Empty(Scenes.FindAll<TestDialog>());
        Assert.Empty(Scenes.FindAll<UIFog>());
    }

    [Theory]
    [InlineData(typeof(Broken))]
    [InlineData(typeof(Flat))]
    [InlineData(typeof(Nameless))]
    public void A_dialog_that_cannot_be_made_does_not_block_later_ones(Type type)
    {
        var unhandled = new List<Exception>();
        // Kept in a variable so that the same delegate can be removed from the static event later.
        Action<object, Exception> listener = (_, error) => unhandled.Add(error);
        Promise.Unhandled += listener;
        Dialogs.ShowModal<Plain>(_noNext);
        Opened<Plain>();
        Dialogs.ShowModal(type, _noNext);
        // Nothing here hides Plain: the failed request takes the open dialog below it away too,
        // hence the "-Plain". The failed type itself gives no events.
        AllClosed();
        Promise.Unhandled -= listener;
        Assert.Equal("Can't open dialog of type " + type.Name, Assert.IsType<DialogOpenException>(Assert.Single(unhandled)).Message);
        Assert.Equal(["+Plain", "-Plain"], Events);
        Assert.Empty(Scenes.FindAll<TestDialog>());
        // Shows that the queue still works after the failure.
        Dialogs.Show<Plain>(_noNext);
        Dialogs.Hide(Opened<Plain>());
        AllClosed();
    }

    [Theory]
    [InlineData(typeof(Fogless))]
    [InlineData(typeof(FlatFog))]
    public void A_dialog_whose_fog_fails_opens_without_one(Type type)
    {
        Dialogs.Show(type, _noNext);
        Assert.True(Host.RunUntil(() => Dialogs.IsDialogReady(type) && !Locked, 1));
        // FlatFog's fog is loaded before it turns out to be unusable, and that copy must not stay
        // in the scene.
        Assert.Null(Scenes.Find("Flat(Clone)"));
        Dialogs.HideAll();
        AllClosed();
    }

    [Fact]
    public void A_dialog_that_does_not_show_itself_waits_until_it_is_marked_complete()
    {
        Dialogs.Show<Parked>(_noNext);
        Frames(10);
        var view = Scenes.FindFirst<Parked>()!;
        // Until it is marked complete, the view exists but is parked 10000 units to the side.
        // Input stays locked, and the dialog counts as present but not ready.
        Assert.Equal(10000, ((RectTransform)view.Transform).AnchoredPosition.X);
        Assert.True(Locked && Dialogs.HasDialog<Parked>() && !Dialogs.IsDialogReady(typeof(Parked)));
        Dialogs.MarkComplete(view.Object);
        Assert.Equal(0, ((RectTransform)view.Transform).AnchoredPosition.X);
        Dialogs.Hide(Opened<Parked>());
        AllClosed();

        // The second round hides the dialog while it is still parked. It must close and give its
        // event pair like a finished one.
        Dialogs.Show<Parked>(_noNext);
        Frames(10);
        Dialogs.HideAll();
        AllClosed();
        Assert.False(Dialogs.Loading);
        Assert.Equal(["+Parked", "-Parked", "+Parked", "-Parked"], Events);
    }

    [Fact]
    public void Muted_dialogs_vanish_and_others_wait_until_they_are_unmuted()
    {
        Dialogs.ShowModal<Plain>(_noNext);
        Dialogs.ShowModal<Moving>(_noNext);
        var (plain, moving) = (Opened<Plain>(), Opened<Moving>());
        // The list names the dialogs that stay visible, not those to be muted: Plain keeps its
        // canvas, Moving loses it.
        Dialogs.MuteDialogs([typeof(Plain)]);
        Assert.Equal((true, false), (plain.Object.Get<Canvas>()!.Enabled, moving.Object.Get<Canvas>()!.Enabled));
        Dialogs.ShowModal<NoClose>(_noNext);
        // A request made while dialogs are muted is held back, and opens after UnMuteDialogs.
        Assert.False(Dialogs.HasDialog<NoClose>());
        Dialogs.Hide(moving);
        // Checked without a frame in between: a muted dialog goes at once, although its animator
        // could play a closing.
        Assert.False(Dialogs.HasDialog<Moving>());
        Dialogs.UnMuteDialogs();
        Opened<NoClose>();
        Dialogs.HideAll();
        AllClosed();
    }

    [Fact]
    public void Hiding_an_object_that_is_no_dialog_gives_a_warning()
    {
        // The cast selects the overload for scene objects. A null is an error, unlike the objects
        // below, which only give a warning.
        Assert.Throws<ArgumentNullException>(() => Dialogs.Hide((SceneObject)null!));
        Dialogs.Hide(Stage.Button);
        Dialogs.Show<Plain>(_noNext);
        var closed = Opened<Plain>();
        Dialogs.Hide(closed);
        AllClosed();
        Frames(1);
        // The second warning: the dialog has already been closed, so there is nothing left to
        // hide.
        Dialogs.Hide(closed);
        Assert.Equal(2, LogLines.Texts.Count(line => line.StartsWith("Warn: Trying hide dialog but UIDialog not found.", StringComparison.Ordinal)));
    }

    [Fact]
    public void A_new_screen_removes_the_dialogs_of_the_old_one_whatever_they_are_doing()
    {
        Host.Frame();
        var before = Everything();
        Dialogs.Show<Plain>(_noNext);
        Opened<Plain>();
        Dialogs.ShowModal<Moving>(_noNext);
        Opened<Moving>();
        // From here four dialogs are in different stages: one open, one a frame into its closing,
        // one just requested and one waiting for its turn. The new screen has to clear them all.
        Dialogs.Hide(Dialogs.GetDialog<Moving>()!);
        Host.Frame();
        Dialogs.ShowModal<Endless>(_noNext);
        Dialogs.Show<NoClose>(_noNext);
        ChangeScreen();
        // Long enough for late loads and animations of the old screen to show up if they were
        // still running.
        Frames(200);
        Assert.Equal(before, Everything());
        Assert.DoesNotContain(LogLines.Texts, line => line.StartsWith("Error", StringComparison.Ordinal));
        Click(Stage.Button);
        Assert.Equal(1, Stage.Clicks);
    }

    [Theory]
    [InlineData(DialogEvent.OPENED)]
    [InlineData(DialogEvent.CLOSED)]
    public void The_screen_may_change_while_a_dialog_opens_or_closes(string moment)
    {
        // Changes the screen from inside the manager's own event, while it is still handling the
        // dialog.
        Dialogs.AddListener<DialogEvent>(moment, _ => ChangeScreen());
        Dialogs.Show<Plain>(_noNext);
        Dialogs.Show<Plain>(_noNext);
        // The closed event needs a dialog that has opened and is then closed by hand; the opened
        // event comes without further help.
        if (moment == DialogEvent.CLOSED) Click(Opened<Plain>().CloseButton);
        Frames(30);
        Assert.False(Dialogs.HasAnyDialog());
        Assert.Empty(Scenes.FindAll<TestDialog>());
        Assert.DoesNotContain(LogLines.Texts, line => line.StartsWith("Error", StringComparison.Ordinal));
        Click(Stage.Button);
        Assert.Equal(1, Stage.Clicks);
    }

    [Fact]
    public void The_lock_covers_the_sides_of_a_wide_window_too()
    {
        (Hands.Window.Width, Hands.Window.Height) = (3440, 1440);
        Frames(2);
        // A parked dialog keeps the input locked, so the click meets the lock and not a dialog.
        Dialogs.Show<Parked>(_noNext);
        // A point at the very edge of the wide window, which the stage's button covers; without a
        // lock there the click would count.
        Hands.ClickAt(new(10, 10));
        Frames(2);
        Assert.Equal(0, Stage.Clicks);
    }

    /// <summary>
    /// Gives press and release a frame each, so that two strikes of the same key are seen as two.
    /// </summary>
    private void Strike(Key key)
    {
        Hands.Press(key);
        Host.Frame();
        Hands.Release(key);
        Host.Frame();
    }

    private static int OrderOf(SceneComponent view) => view.Object.Get<Canvas>()!.SortingOrder;
}
