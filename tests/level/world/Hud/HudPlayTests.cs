/*
 * Each test starts from a running night and acts through Actor's keys, Run's window and frames, or
 * the services themselves. It then reads the result from the scene, the clock or the open dialogs.
 * Frames pass only when a test runs them, so the waits decide how much time a panel has to change.
 */
namespace Noxel.Tests.Level.World.Hud;

/// <summary>Tries the panels in a whole game.</summary>
public sealed class HudPlayTests : QuietNightFixture
{
    private static DialogManager Dialogs => Get<DialogManager>();

    [Fact]
    public void Each_pause_opens_the_settings_once_and_lasts_until_the_player_ends_it()
    {
        // The second round shows that ending a pause leaves the game ready for the next one.
        for (var time = 0; time < 2; time++)
        {
            Actor.Strike(Key.Escape);
            // Asks for a pause that Escape has already asked for. One click on the resume button
            // must still leave no dialog open.
            Get<PauseService>().PauseGame();
            Run.WaitForDialog<PlayerSettingsGameDialog>();
            // Minimising the window and coming back must not set the clock going again.
            Run.Minimised = true;
            Run.Frames(2);
            Run.Minimised = false;
            Run.Frames(2);
            Assert.Equal(0, Clock.TimeScale);
            Run.Click("pfResumeButton");
            Run.WaitFor(() => !Dialogs.HasAnyDialog());
            // Gives a second dialog time to appear, if one was waiting.
            Run.Frames(50);
            Assert.Equal((1, false), (Clock.TimeScale, Dialogs.HasAnyDialog()));
        }

        // While an advert is shown, the player can't pause the game.
        Get<PauseService>().AdPauseGame();
        Get<PauseService>().PauseGame();
        Run.Frames(50);
        Assert.False(Dialogs.HasAnyDialog());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_a_switch_to_another_window_the_game_is_as_the_player_left_it(bool fullScreen)
    {
        Vector3 Feet() => House.Player!.Transform.Position;
        Run.Hands.Press(Key.W);
        Run.Frames(10);
        (Run.Hands.Window.Focused, Run.Hands.Window.SwitchedAway) = (false, fullScreen);
        // The clock and the feet are read only after two frames, when the loss of focus has taken
        // effect.
        Run.Frames(2);
        var (time, feet) = (Clock.Time, Feet());
        Run.Frames(500);
        Assert.Equal((time, feet), (Clock.Time, Feet()));
        (Run.Hands.Window.Focused, Run.Hands.Window.SwitchedAway) = (true, false);
        Run.Frames(51);
        // The clock goes on from where it stopped: 51 frames bring it one second further, and the
        // 500 frames spent away are not made up for.
        Assert.Equal(time + 1, Clock.Time, 0.01f);
        // W was never released, so the player walks on without a new press.
        Assert.NotEqual(feet, Feet());
        Assert.False(Dialogs.HasAnyDialog());
    }

    [Fact]
    public void The_button_for_the_stance_follows_the_player_unless_it_is_switched_off()
    {
        Assert.Equal((true, false), Stance());
        Actor.Strike(Key.LeftShift);
        Assert.Equal((false, true), Stance());
        Get<PlayerService>().MovementLocked = true;
        Assert.Equal((false, false), Stance());
        // A press while movement is locked must be lost, not saved up: after unlocking the player
        // still sits.
        Actor.Strike(Key.LeftShift);
        Get<PlayerService>().MovementLocked = false;
        Assert.Equal((false, true), Stance());

        Get<LeftMenuManager>().HideChangeModeButton();
        // Locking and unlocking brought the button back above; once hidden on purpose it must stay
        // away.
        Get<PlayerService>().MovementLocked = true;
        Get<PlayerService>().MovementLocked = false;
        Assert.Equal((false, false), Stance());
        Get<LeftMenuManager>().ShowChangeModeButton();
        Assert.Equal((false, true), Stance());
    }

    [Theory]
    [InlineData(Lang.EN, "padlock · board · handle · the door itself", "belt · bare wire · …", "Not found yet")]
    [InlineData(Lang.RU, "замок · доска · ручка · сама дверь", "ремень · провод · …", "Ещё не найдено")]
    public void The_list_of_tasks_names_what_is_left_of_each_as_far_as_it_has_been_found(Lang language, string frontDoor, string pump, string other)
    {
        Get<TechSettingsService>().SetLanguage(language);
        // Looking at a thing is what marks its task as found. Just these two are looked at, so the
        // other three rows keep the text for tasks not found.
        foreach (var thing in new[] { "pfExitChain", "pfPumpDevice" }) Actor.LookAt(House.GetStateObjectControllerById(thing)!.Object);
        House.GetStateObjectControllerById("pfExitChain")!.MoveToNextState();
        Dialogs.ShowModal<QuestInfoDialog>();
        Run.WaitForDialog<QuestInfoDialog>();
        var left = Scenes.FindAll<QuestTaskPanel>().ConvertAll(task => task.Object.RequireChildRecursive("Left").Get<UILabel>()!.StyledText);
        Assert.Equal([frontDoor, pump, other, other, other], left);
    }

    [Fact]
    public void Found_buttons_are_added_to_what_the_player_still_has()
    {
        var money = Get<MoneyService>();
        // Leaves exactly 7, so the label should go to 7 + 3 = 10 and then to 10 + 5 = 15.
        money.Sub(money.Money - 7);
        List<string> shown = [];
        foreach (var found in new[] { 3, 5 })
        {
            Get<ButtonService>().AddButtons(found);
            for (var frame = 0; frame < 80; frame++)
            {
                Run.Frames(1);
                // Looks at each frame and notes only changes, so a wrong number that flashes up
                // briefly would also land in the list.
                if (Scenes.Find("ButtonsLabel")!.Get<UILabel>()!.Text is var count && count != shown.LastOrDefault()) shown.Add(count);
            }
        }
        Assert.Equal(["7", "10", "15"], shown);
    }

    [Fact]
    public void A_player_without_boosts_is_told_so_once_and_still_sees_his_tools()
    {
        // Gives the heights of the two rows, tools first. Swapped values mean that the rows have
        // changed places.
        List<float> Rows() => [.. new[] { "Inventory", "Boosters" }.Select(row => Scenes.Find(row)!.Transform.LocalPosition.Y)];
        var before = Rows();
        // Clears the service's own list, so the key finds no boost to show.
        Get<BoostService>().GetBoosts().Clear();
        Actor.Strike(Key.Digit4);
        Actor.Strike(Key.Digit4);
        Run.Frames(50);
        Assert.Single(Scenes.FindAll<SuggestNotificationPanel>());
        Assert.Equal(before, Rows());

        Get<BoostService>().GetBoosts().Add(new BoostModel { BoostId = "boostSpeed" });
        Actor.Strike(Key.Digit4);
        Run.Frames(50);
        // With a boost to show, the key swaps the rows; taking a tool afterwards swaps them back.
        Assert.Equal([before[1], before[0]], Rows());
        Get<ToolService>().Take(Get<NoxelWorld>().GetControllers<DefaultToolObjectController>()[0]);
        Run.Frames(50);
        Assert.Equal(before, Rows());
    }

    private static (bool Standing, bool Sitting) Stance() => (Scenes.Find("pfPlayerStandModeButton") != null, Scenes.Find("pfPlayerSitModeButton") != null);
}
