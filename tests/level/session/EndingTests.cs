/*
 * Ends the program at chosen moments of a game, starts it again and compares what the menu offers
 * and the services know with what had happened. A test usually begins with PlayUntilSaved, goes on
 * with Win or Die, may wait with Film until the last scene runs, and then calls End, which also
 * opens the game again. Services, World and Player must be asked for anew after End, since they
 * belong to the new run. Run.Outage names the request that the server refuses, and it stays
 * refused over restarts until At is set to null.
 */
using Noxel.Tests.Level.Snapshot;

namespace Noxel.Tests.Level.Session;

/// <summary>At whatever moment the program ends, its next start shows what had happened by then.</summary>
public sealed class EndingTests : SavedGameRun
{
    /// <summary>
    /// The text of the saved game in the menu, such as "Day 2 · Normal", or null if none is shown.
    /// </summary>
    private static string? Offered => Scenes.Find("SavedGame")?.Get<UILabel>()?.StyledText;

    /// <summary>
    /// Each way out is paired with one manner of ending. The body then goes through two moments:
    /// during the last scene, and after the result has come.
    /// </summary>
    [Theory]
    [InlineData(QuestType.MAIN_DOOR, false)]
    [InlineData(QuestType.PUMP, true)]
    public void A_game_that_is_won_stays_won(QuestType way, bool closed)
    {
        PlayUntilSaved(LevelDifficulty.EXTREME);
        Win(way);
        Film();
        End(closed);
        Assert.Null(Offered);
        Assert.True(Get<CompletedLevelService>().HasCompletedLevel(LevelDifficulty.EXTREME));
        // A player without a name is asked for one now, and again if he only closes the question.
        Run.WaitForDialog<ConfirmDialog>();
        PressEscape();
        End(closed);
        // The question comes back after the restart because Escape gave no answer. No is clicked
        // now, so that the second game begins without the dialog.
        Run.WaitForDialog<ConfirmDialog>();
        Run.Click("NoButton");
        Run.Frames(50);

        PlayUntilSaved(LevelDifficulty.NIGHTMARE);
        Win(way);
        Film();
        Run.Click("SkipCutsceneButton");
        // A second Escape doesn't close the result before it can be read.
        Run.WaitFor(() => Get<DialogManager>().IsDialogReady(typeof(WinDialog)));
        PressEscape();
        Run.WaitForDialog<WinDialog>();
        // The picture of the sewer belongs to the way through the pump and must be missing for the
        // main door.
        Assert.Equal(way == QuestType.PUMP, Scenes.Find("PhotoSewer") != null);
        End(closed);
        Assert.Null(Offered);
        Assert.True(Get<CompletedLevelService>().HasCompletedLevel(LevelDifficulty.NIGHTMARE));
    }

    /// <summary>
    /// A null way stands for death, so the lost game is checked along with the won ones.
    /// </summary>
    [Theory]
    [InlineData(QuestType.MAIN_DOOR, false)]
    [InlineData(QuestType.MAIN_DOOR, true)]
    [InlineData(QuestType.PUMP, false)]
    [InlineData(QuestType.PUMP, true)]
    [InlineData(null, false)]
    public void The_result_comes_also_when_something_fails_at_the_end_of_the_last_scene(QuestType? way, bool darkBook)
    {
        PlayUntilSaved(LevelDifficulty.NIGHTMARE);
        // Added after the game has begun and before its end, so the fault comes when the last
        // scene finishes, just before the result is due.
        Get<CutsceneManager>().PlayCutsceneFinished += () => throw new InvalidOperationException("A listener's fault");
        if (darkBook) Get<QuestManager>().FindQuestByType(QuestType.DARK_BOOK)!.Complete();
        if (way is { } won) Win(won);
        else Die();
        // Film returns while the scene is still running. The wait for the dialog below therefore
        // spans the rest of the scene and the listener's fault.
        Film();
        if (way == null) Run.WaitForDialog<LoseDialog>();
        else Run.WaitForDialog<WinDialog>();
        // Proves that the listener was called and its fault logged; without this the test would
        // also pass if the event were never raised.
        Assert.Contains("A listener's fault", Run.Log);
    }

    [Fact]
    public void A_level_that_is_won_while_the_server_is_gone_is_won()
    {
        PlayUntilSaved(LevelDifficulty.EXTREME);
        Run.Outage.At = "completedLevel/add";
        Win(QuestType.MAIN_DOOR);
        Film();
        End(closed: true);
        // The server has refused the level and still does after the restart, so this answer must
        // come from what was kept on the player's side.
        Assert.True(Get<CompletedLevelService>().HasCompletedLevel(LevelDifficulty.EXTREME));
        Run.Outage.At = null;
        // Two starts with the server back: the level can be told to it, and is then looked up
        // again. As the list of untold levels is empty by then, the level is no longer known from
        // that list.
        End(closed: true);
        End(closed: true);
        Assert.Empty(Get<UntoldLevelsRepository>().Require().CompletedLevels);
        Assert.True(Get<CompletedLevelService>().HasCompletedLevel(LevelDifficulty.EXTREME));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_game_that_the_server_can_not_delete_when_it_ends_is_over_all_the_same(bool won)
    {
        PlayUntilSaved(LevelDifficulty.NIGHTMARE);
        // The server keeps the game from here on, so the saved game outlives its end.
        Run.Outage.At = "snapshot/delete";
        if (won) Win(QuestType.PUMP);
        else Get<PlayerService>().CriticalHit(lockPlayer: true);
        Film();
        End(closed: false);
        Assert.Null(Offered);
        End(closed: true);
        Assert.Null(Offered);
        // The server still has the game although the menu has twice not offered it, so it is
        // hidden by what the player's side remembers.
        Assert.True(Run.WaitFor(Storage.HasSaved()));
        Run.Outage.At = null;
        // With the server back, one more closing and start is enough to get the old game deleted.
        End(closed: true);
        Assert.Null(Offered);
        Assert.False(Run.WaitFor(Storage.HasSaved()));
        // A new game must be offered again: what was remembered about the old one may not hide it.
        PlayUntilSaved(LevelDifficulty.NIGHTMARE);
        End(closed: false);
        Assert.Equal("The only day · Nightmare", Offered);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_player_with_one_life_loses_it_once(bool closed)
    {
        // The same death is interrupted at three moments: during the fall, in the last scene, and
        // when the result is shown. Each time a new game is begun first, as the earlier one is
        // over.
        PlayUntilSaved(LevelDifficulty.NIGHTMARE);
        Die();
        End(closed);
        Assert.Null(Offered);

        PlayUntilSaved(LevelDifficulty.NIGHTMARE);
        Die();
        Film();
        End(closed);
        Assert.Null(Offered);

        PlayUntilSaved(LevelDifficulty.NIGHTMARE);
        Die();
        Film();
        Run.Click("SkipCutsceneButton");
        Run.WaitForDialog<LoseDialog>();
        End(closed);
        Assert.Null(Offered);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_lost_day_stays_lost_and_a_bought_one_bought(bool closed)
    {
        PlayUntilSaved(LevelDifficulty.NORMAL);
        Die();
        End(closed);
        // The first day was lost and the program ended before the second began, yet the second is
        // offered: the loss is saved at death, not in the next morning.
        Assert.Equal("Day 2 · Normal", Offered);
        Run.Click("StartButtonContinue");
        // Waking up on the second day.
        Run.WaitFor(() => Get<SessionRepository>().Get() is { DayCount: 2 } && World.Player is { AnimationPlaying: true });
        Run.Frames(20);
        // Ending while the player wakes up must not cost another day, so the same day is offered
        // again.
        End(closed);
        Assert.Equal("Day 2 · Normal", Offered);
        Run.Click("StartButtonContinue");
        Morning();
        Assert.Equal((2, false), (Get<SessionService>().GameSession.DayCount, Player.Dead));

        // Day 5 is the last one that isn't bought, so the next death leads to the offer of a life.
        while (Get<SessionService>().GameSession.DayCount < 5)
        {
            Die();
            Morning();
        }
        Run.EarnButtons(100);
        Die();
        Run.WaitForDialog<BuyLifeDialog>();
        // Escape neither closes the offer nor counts as a refusal: day 5 is still offered after
        // the restart, and the dialog comes again.
        PressEscape();
        End(closed);
        Assert.Equal("Day 5 · Normal", Offered);
        Run.Click("StartButtonContinue");
        Run.WaitForDialog<BuyLifeDialog>();
        PressEscape();
        Assert.True(Get<DialogManager>().HasDialog<BuyLifeDialog>());
        Run.Click("PriceButton");
        // The dead player's last scene may still be going on.
        Run.WaitFor(() => Get<SessionRepository>().Get()!.IsUsedBonusLives() && World.Player is { AnimationPlaying: true });
        Run.Frames(20);
        // Ends during the waking up after the purchase. The bought day must still be there, and
        // must not be offered for sale a second time.
        End(closed);
        Assert.Equal("The last day · Normal", Offered);
        Run.Click("StartButtonContinue");
        Morning();
        Assert.Equal((true, 0), (Get<SessionService>().GameSession.IsUsedBonusLives(), Get<SessionService>().GameSession.PlayerLivesCount));
        Assert.DoesNotContain("ERROR", Run.Log);
    }

    [Theory]
    [InlineData("blow", true)]
    [InlineData("fall", false)]
    public void A_player_who_leaves_in_the_middle_of_a_scene_stands_before_it_again(string scene, bool closed)
    {
        PlayUntilSaved(LevelDifficulty.NORMAL);
        var place = Vector3.Zero;
        // Remembers where the player was when he was last carried. The variable outlives the
        // restart, so the place in the new run can be compared with it.
        World.AddListener<PlayerEvent>(PlayerEvent.CARRIED, _ => place = Player.Transform.Position);
        if (scene == "blow")
        {
            Player.SetPosition(new Position(World.Monster.Transform));
            World.Monster.PrepareHitPlayer();
        }
        else Player.SetPosition(new Position(World.GetControllers<RamshackleFloorController>()[0].Transform));
        Run.WaitFor(() => Player.AnimationPlaying);
        // The scene can only be resumed if its state has reached the server. The assertion after
        // it makes sure that the scene is still running then, or the test would end the game at
        // the wrong moment.
        Run.WaitFor(() => Get<SnapshotAutosaveRepository>().Get() == null);
        Assert.True(Player.AnimationPlaying, "Saving takes longer than the scene");
        End(closed);
        Run.Click("StartButtonContinue");
        Morning();
        // If the floor broke under the player, it has broken again, and he lies below.
        var way = Player.Transform.Position - place;
        // Height is left out, because after a fall the player lies lower. Sideways he may be at
        // most 1 away.
        Assert.InRange((way with { Y = 0 }).Length(), 0, 1);
        // After the fall he must also get back walking, turning and selecting, or he would be
        // stuck below.
        if (scene == "fall") Run.WaitFor(() => !Player.IsMovementLocked && !Player.IsRotationLocked && Player.SelectionEnabled);
    }

    /// <summary>Begins a game and waits until its morning is saved on the server.</summary>
    private void PlayUntilSaved(LevelDifficulty level)
    {
        Play(level);
        // A snapshot on the server isn't enough: the autosave repository must also be empty, which
        // shows that nothing waits to be sent.
        Run.WaitFor(() => Storage.ExistsSnapshot() && Get<SnapshotAutosaveRepository>().Get() == null);
    }

    /// <summary>
    /// Waits until the last scene is visible and 50 frames into it, not until it is over, so that
    /// callers can interrupt it.
    /// </summary>
    private void Film()
    {
        Run.WaitFor(() => Scenes.FindFirst<CutsceneOverlay>() is { Object.Active: true });
        Run.Frames(50);
    }

    /// <summary>
    /// Returns once the death is saved, but while the player is still falling. The last assertion
    /// guards this, as callers want to end the program in the middle of the fall.
    /// </summary>
    private void Die()
    {
        Get<PlayerService>().CriticalHit(lockPlayer: true);
        Run.WaitFor(Storage.HasSaved());
        Run.WaitFor(() => Get<SnapshotAutosaveRepository>().Get() == null);
        Assert.False(Player.Dead, "Saving takes longer than the fall");
    }

    /// <summary>
    /// The key is held for three frames so that the game sees it down, and 50 more let dialogs
    /// react before the caller looks.
    /// </summary>
    private void PressEscape()
    {
        Run.Hands.Press(Key.Escape);
        Run.Frames(3);
        Run.Hands.Release(Key.Escape);
        Run.Frames(50);
    }

    /// <summary>
    /// Puts the target of each step into its wanted state, in the order of the steps, so the quest
    /// is completed without a walk through the house.
    /// </summary>
    private static void Win(QuestType way)
    {
        foreach (var step in Get<QuestManager>().FindQuestByType(way)!.Steps)
            World.GetStateObjectControllerById(step.TargetId)!.ObjectState = step.TargetState;
    }

    /// <param name="closed">True closes the window, false ends the program as if the power had failed.</param>
    private void End(bool closed)
    {
        if (closed)
        {
            // The request to close is withdrawn after two frames, so that the next start doesn't
            // find it. Then requests under way may finish; after a power failure nothing is waited
            // for.
            Run.Hands.Window.CloseAsked = true;
            Run.Frames(2);
            Run.Hands.Window.CloseAsked = false;
            Run.WaitFor(() => !Get<ApiClient>().Busy);
        }
        OpenAgain();
    }
}
