/*
 * Plays games from the menu through mornings, deaths and ways out to the result and back, using
 * the real dialogs and buttons. Open starts the program and collects the names of session and
 * iteration events in _heard, and Start begins a game without the dialog. Morning waits for a day
 * to begin by counting those names, so the list must be cleared before a second game is counted
 * from day 1. NothingFailed looks through the log at the end, for faults that the player wouldn't
 * notice.
 */
using GameServer;

namespace Noxel.Tests.Level.Session;

/// <summary>Whole games in the real house, from the menu to the menu.</summary>
public sealed class PlayThroughTests : IDisposable
{
    /// <summary>
    /// Event names in the order in which they came. Morning counts them, and the tests compare the
    /// last ones with the order expected at the end of a game.
    /// </summary>
    private readonly List<string> _heard = [];
    /// <summary>
    /// Set by Open, which a test must therefore call before anything else; Dispose relies on it
    /// too.
    /// </summary>
    private GameRun _run = null!;

    private static PlayerController Player => Get<NoxelWorld>().Player!;
    private static GameSession Session => Get<SessionService>().GameSession;

    public void Dispose() => _run.Dispose();

    [Fact]
    public void Days_follow_each_other_until_the_last_and_the_game_can_be_played_again()
    {
        Open();
        // A player's first game would begin without the dialog.
        Get<TechSettingsService>().IncreasePlayCount();
        _run.Click("StartButtonOptions");
        _run.WaitForDialog<StartGameDialog>();
        _run.Click("PRACTICE");
        // The button is looked up inside the dialog, because the menu's button that opened it has
        // the same name.
        _run.Click(Get<DialogManager>().GetDialog<StartGameDialog>()!.Object.RequireChildRecursive("StartButtonOptions"));
        Morning(1);
        Assert.Equal(LevelDifficulty.PRACTICE, Session.Level);
        for (var day = 2; day <= 5; day++)
        {
            // Each critical hit costs one day, so four of them lead from day 1 to day 5.
            Get<PlayerService>().CriticalHit(lockPlayer: true);
            Morning(day);
        }
        // One more day can be bought, and that is the last.
        _run.EarnButtons(50);
        Get<PlayerService>().CriticalHit(lockPlayer: true);
        _run.WaitForDialog<BuyLifeDialog>();
        _run.Click("PriceButton");
        // The sixth morning of this game, but the day count stays at 5: a bought day repeats the
        // last number.
        Morning(6, dayCount: 5);
        Assert.True(Session.IsUsedBonusLives());
        Assert.Equal(50, Get<MoneyService>().Money);
        Get<PlayerService>().CriticalHit(lockPlayer: true);
        _run.WaitForDialog<LoseDialog>();
        // The lost days are left out, so that just the order of the ending is compared: the day,
        // the session, then the result.
        Assert.Equal(["iterationFinished", "sessionFinished", "sessionResult"], _heard.Where(name => name != "dayLost").TakeLast(3));
        Assert.Equal(("5", 5), (Scenes.Find("DayText")!.Get<UILabel>()!.StyledText, Scenes.Find("Marks")!.Children.Count(mark => mark.Active)));

        // Needed for Morning(1), which waits for exactly one finished start, and for the full list
        // compared after it.
        _heard.Clear();
        _run.Click("ReplayButton");
        Morning(1);
        Assert.Equal(["houseBuilt", "iterationStarted", "iterationStartCompleted", "sessionStarted"], _heard);
        Get<PauseService>().PauseGame();
        _run.WaitForDialog<PlayerSettingsGameDialog>();
        _run.Click("Keys");
        Assert.NotNull(Scenes.Find(KeysPanel.PANEL_NAME));
        _run.Click("pfExitButton");
        _run.WaitForDialog<ConfirmDialog>();
        _run.Click("YesButton");
        _run.WaitFor(() => Scenes.FindFirst<MainMenuPanel>() != null);
        Assert.Equal(["iterationFinished", "sessionFinished"], _heard[^2..]);
        NothingFailed();
    }

    [Theory]
    [InlineData(QuestType.MAIN_DOOR)]
    [InlineData(QuestType.PUMP)]
    public void A_way_out_wins_and_its_scene_can_be_skipped(QuestType way)
    {
        Open();
        Start(LevelDifficulty.NORMAL);
        Morning(1);
        // A suggestion is brought onto the screen first, so that the checks below show that it has
        // gone when the last scene comes.
        Get<SuggestService>().MakeSuggest();
        _run.WaitFor(() => Get<NotificationManager>().HasNotification<SuggestNotificationPanel>());
        _run.Frames(5);
        Win(way);
        _run.WaitFor(() => Scenes.FindFirst<CutsceneOverlay>() is { Object.Active: true });
        _run.Frames(50);
        Assert.False(SomethingIsTold, "A notification covers the last scene");
        // The session is over before its last scene has been seen. The result follows after the
        // scene, as the check after the dialog shows.
        Assert.Equal(["iterationFinished", "sessionFinished"], _heard[^2..]);
        _run.Click("SkipCutsceneButton");
        _run.WaitForDialog<WinDialog>();
        Assert.Equal(["iterationFinished", "sessionFinished", "sessionResult"], _heard[^3..]);
        Assert.False(SomethingIsTold, "A notification covers the result");
        Assert.Equal("0", Scenes.Find("QuestLabel")!.Get<UILabel>()!.StyledText);
        _run.Click("ExitButton");
        _run.WaitFor(() => Scenes.FindFirst<MainMenuPanel>() != null);
        NothingFailed();
    }

    /// <summary>A minimised window opens the menu also when the keys don't.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(100)]
    public void A_player_who_leaves_while_waking_up_can_begin_another_game(int frames)
    {
        Open();
        Start(LevelDifficulty.EASY);
        // The day has started but the player isn't up yet. Leaving 1 or 100 frames later catches
        // the beginning and the middle of the waking up.
        _run.WaitFor(() => _heard.Contains("iterationStarted"));
        _run.Frames(frames);
        _run.Minimised = true;
        _run.Frames(3);
        _run.Minimised = false;
        _run.WaitForDialog<PlayerSettingsGameDialog>();
        _run.Click("pfExitButton");
        _run.WaitFor(() => Scenes.FindFirst<MainMenuPanel>() != null);
        // Gives leftovers of the abandoned morning time to show. A late iterationStartCompleted
        // would also be counted as the next game's morning.
        _run.Frames(100);
        Assert.DoesNotContain("iterationStartCompleted", _heard);

        Start(LevelDifficulty.EASY);
        Morning(1);
        NothingFailed();
    }

    [Theory]
    [InlineData("Embeded/Cutscene/Prefab/pfMainDoorWitOutQuest.template.xml")]
    [InlineData("Embeded/UI/ScreenEffect/pfBlackScreenEffect.template.xml")]
    public void A_scene_that_cannot_be_shown_does_not_hold_the_player_up(string scene)
    {
        // Leaves out the template of one scene: the last scene itself in one row, the black screen
        // in the other.
        Open(without: scene);
        Start(LevelDifficulty.EASY);
        Morning(1);
        // The sound must be at full volume in the morning even if the black screen can't be shown.
        Assert.Equal(1, Mixer.MasterVolume);
        Win(QuestType.MAIN_DOOR);
        // Without the last scene the result comes directly; without the black screen the scene is
        // still shown.
        if (scene.Contains("Cutscene")) _run.WaitForDialog<WinDialog>();
        else _run.WaitFor(() => Scenes.FindFirst<CutsceneOverlay>() is { Object.Active: true });
    }

    [Theory]
    [InlineData(AdvertMode.Broken)]
    [InlineData(AdvertMode.On)]
    public void An_advert_between_two_days_ends_the_game_only_if_the_player_does_not_watch_it(AdvertMode adverts)
    {
        Open(adverts: adverts);
        Start(LevelDifficulty.PRACTICE);
        Morning(1);
        Get<PlayerService>().CriticalHit(lockPlayer: true);
        _run.WaitForDialog<NextIterationAdDialog>();
        _run.WaitFor(() => Scenes.Find("AdRewardButton") != null);
        _run.Click("AdRewardButton");
        // An advert that can't be shown counts in the player's favour, and day 2 begins. One that
        // is shown and closed by its button ends the game.
        if (adverts == AdvertMode.Broken)
        {
            Morning(2);
            return;
        }
        _run.WaitFor(() => Scenes.FindFirst<TrialAdvert>() != null);
        Scenes.FindFirst<TrialAdvert>()!.Object.InChildren<Button>()!.OnClick.Raise();
        _run.WaitForDialog<LoseDialog>();
        Assert.Null(Scenes.Find("ContainerStatisticsScroll"));
    }

    private void NothingFailed()
    {
        // Entries begin with "[" on a new line, so splitting there keeps an error together with
        // its further lines. "[ERROR] text" becomes "ERROR] text", hence the missing bracket in
        // the search.
        var failed = _run.Log.Split("\n[").Where(entry => entry.StartsWith("ERROR]"));
        Assert.True(!failed.Any(), string.Join("\n", failed));
    }

    private static T Get<T>() => AppContext.Resolve<T>();

    /// <summary>True if a notification is visible. Waiting ones are above the screen's edge.</summary>
    private static bool SomethingIsTold =>
        Get<NotificationManager>().Object.AllInChildren<UINotification>().Exists(one => ((RectTransform)one.Transform).AnchoredPosition.Y < -1);

    /// <summary>
    /// Completes a way out by giving the target of each of its steps the wanted state, with no need
    /// for tools or walking.
    /// </summary>
    private static void Win(QuestType way)
    {
        foreach (var step in Get<QuestManager>().FindQuestByType(way)!.Steps)
            Get<NoxelWorld>().GetStateObjectControllerById(step.TargetId)!.ObjectState = step.TargetState;
    }

    private void Start(LevelDifficulty level) =>
        Get<SessionService>().CreateSession(Get<SessionBuilder>().Build(new GameSettings { LevelDifficulty = level }));

    /// <summary>
    /// The file named by without is replaced by nothing. The listeners are added when the menu is
    /// there and before a game can begin, so _heard misses no event of a session.
    /// </summary>
    private void Open(string? without = null, AdvertMode adverts = AdvertMode.Off)
    {
        _run = new GameRun(options => options with { Adverts = adverts }, without == null ? null : (without, null));
        _run.WaitForMenu();
        Get<SessionService>().AddAllEventListener(evt => _heard.Add(evt.Name));
        Get<IterationService>().AddAllEventListener(evt => _heard.Add(evt.Name));
    }

    /// <summary>
    /// Until a day is bought, the number of mornings and the day count are the same.
    /// </summary>
    private void Morning(int day) => Morning(day, day);

    private void Morning(int day, int dayCount)
    {
        // Waits for an exact number since _heard was last cleared, so days must be asked for one
        // after another. The checks after it make sure that player and monster can move and that
        // time runs at its normal pace.
        _run.WaitFor(() => _heard.Count(name => name == "iterationStartCompleted") == day);
        Assert.Equal(dayCount, Session.DayCount);
        Assert.Equal((false, false, false), (Player.IsMovementLocked, Player.IsRotationLocked, Player.AnimationPlaying));
        Assert.False(Get<MonsterService>().MonsterController.IsMovementLocked);
        Assert.Equal(1, Clock.TimeScale);
    }
}
