/*
 * Plays the Christmas season in a running game against a server, with a clock that the tests set
 * themselves. The constructor starts a fresh GameRun for each test, and Open moves the clock and
 * starts the game again, so a test can jump to any day of the season. From there the tests go
 * through EnterHouse into the house, hang balls with Hang or HangOne, and read the outcome from
 * the challenge, the tree, the dialogs or the log. Nearly every step is finished only some frames
 * later, so the helpers wait for a visible result before the next step begins.
 */
using GameServer;

namespace Noxel.Tests.Game.Season;

/// <summary>A whole season in the real house, with the real server. The test moves the server's clock.</summary>
public sealed class SeasonTests : IDisposable
{
    /// <summary>
    /// Four hours before 10 December in UTC, when the season has not begun yet.
    /// </summary>
    private readonly PassingTime _time = new(new DateTimeOffset(2026, 12, 9, 20, 0, 0, TimeSpan.Zero));
    private readonly GameRun _run;

    public SeasonTests()
    {
        _run = new GameRun(options => options with { Clock = _time, Season = SeasonMode.Yearly });
        _run.WaitForStart();
        // The season begins for a player only after his first game.
        Get<TechSettingsService>().ForceIncreasePlayCount(1);
    }

    /// <summary>
    /// Resolved again at each use, as is the tree below, so that both belong to the running game
    /// even after Open has started it anew.
    /// </summary>
    private static ChristmasChallenge Challenge => Get<ChristmasChallengeService>().ChristmasChallenge!;
    private static ChristmasTreeController Tree => Scenes.FindFirst<ChristmasTreeController>()!;

    public void Dispose() => _run.Dispose();

    [Fact]
    public void Balls_make_the_tree_grow_and_bring_gifts()
    {
        // The season ends at midnight UTC after 10 January. At 17:59:30 there are 29d 6h 0m 30s
        // left, so the label still reads 29d 6h 0m if the start takes some seconds.
        Open(new DateTimeOffset(2026, 12, 12, 17, 59, 30, TimeSpan.Zero));
        _run.WaitForDialog<ChristmasBannerDialog>();
        Assert.Equal("29d 6h 0m", Text<ChristmasBannerDialog>("ChallengeCounterLabel"));
        Click<ChristmasBannerDialog>("CloseButton");

        EnterHouse();
        Assert.Equal(3, Scenes.FindAll<ChristmasBallToolController>().Count);
        Assert.Equal(ObjectState.FIRST_LEVEL, Tree.ObjectState);
        // Each ball gives 5 points. The second level needs 5 points and the third needs 15, so the
        // first and third ball bring a gift and the second only growth.
        Assert.Equal(["A gift lies under the tree. 5/5", "The tree is growing. 10/15", "A gift lies under the tree. 15/15"], Hang(balls: 3));
        Assert.Equal((15, 3, 3), (Challenge.Progress, Challenge.Level, Challenge.ChristmasTreeLevel));
        Assert.Equal(ObjectState.THIRD_LEVEL, Tree.ObjectState);
        // Thirteen more balls make 15 + 13 * 5 = 80 points, the top level. Only the last message
        // is compared.
        Assert.Equal("The tree is as tall as it gets. Your last gift is waiting! 80/80", Hang(balls: 13)[^1]);
        Assert.Equal((80, 6, 6), (Challenge.Progress, Challenge.Level, Challenge.ChristmasTreeLevel));
        Assert.Equal(ObjectState.SIXTH_LEVEL, Tree.ObjectState);

        // The menu opens the dialog with the gifts by itself.
        Get<NavigationService>().LoadMenuScreen(showAd: false, showAdvice: false).Done();
        _run.WaitForDialog<ChristmasProgressDialog>();
        var before = Get<MoneyService>().Money;
        // The first level has no gift, so levels 2 to 6 give five, and the log must hold gift - 1
        // entries after each. Single also checks that just one gift can be taken at a time.
        for (var gift = 2; gift <= 6; gift++)
        {
            var button = Assert.Single(Get<DialogManager>().GetDialog<ChristmasProgressDialog>()!.Object.AllInChildren<Button>(), button => button is { Name: "Button", Interactable: true });
            // The helper Click would wait here for the progress dialog to close, but it stays open
            // for the next gift.
            _run.Hands.Click(button.Object);
            _run.WaitFor(() => Challenge.ChristmasChallengeLog!.Count == gift - 1);
            _run.Frames(50);
            // Not each gift is followed by a reward dialog. One that has come up within the 50
            // frames must be closed before the next gift is clicked.
            if (!Get<DialogManager>().HasDialog<ChristmasRewardDialog>()) continue;
            _run.WaitForDialog<ChristmasRewardDialog>();
            Click<ChristmasRewardDialog>("CloseButton");
        }
        var after = Get<MoneyService>().Money;
        Assert.Equal(450, after - before);
        _run.WaitFor(Get<SelfInfoService>().Update());
        // The amount counted in the game must still stand after the player has been loaded from
        // the server again.
        Assert.Equal(after, Get<MoneyService>().Money);
        _run.WaitFor(() => Get<InventoryService>().Inventory.HasItem("wallFrost") && Get<SkinService>().HasSkin("skinFrost"));

        // The next game finds the tree as it was left.
        Click<ChristmasProgressDialog>("CloseButton");
        EnterHouse();
        Assert.Equal(ObjectState.SIXTH_LEVEL, Tree.ObjectState);

        Open(new DateTimeOffset(2027, 1, 12, 18, 0, 0, TimeSpan.Zero));
        _run.WaitForDialog<ChristmasChallengeEndReward>();
        Assert.Equal("What a tree!", Text<ChristmasChallengeEndReward>("TitleLabel"));
        Assert.Equal("Points: 80", Text<ChristmasChallengeEndReward>("ChristmasBallDescription"));
        Assert.EndsWith("Your gifts: 450 buttons, the wallpaper “Frost flowers”, the look “Frost” for the monster.", Text<ChristmasChallengeEndReward>("DescriptionsLabel"));
        _run.Frames(50);
        // A second start at the same moment must not show the farewell dialog again.
        Open(_time.Now);
        _run.Frames(100);
        Assert.False(Get<DialogManager>().HasAnyDialog());
        Assert.False(Scenes.Find("ChristmassChallengeTime") is { ActiveInScene: true });
    }

    [Fact]
    public void A_saved_game_brings_back_the_tree_and_its_balls()
    {
        Open(new DateTimeOffset(2026, 12, 12, 18, 0, 0, TimeSpan.Zero));
        Get<ChristmasChallengeService>().MakeBannerDialogShowed();
        EnterHouse();
        Hang(Balls[0]);
        _run.WaitFor(() => Challenge.Progress == 5);
        // One of the three balls is used up, so two positions are kept. The comparison after the
        // restart also depends on their order.
        var left = Balls.ConvertAll(ball => ball.Transform.Position);
        // The wish to close lasts two frames and is then withdrawn, so that the run can go on and
        // be opened again.
        _run.Hands.Window.CloseAsked = true;
        _run.Frames(2);
        _run.Hands.Window.CloseAsked = false;
        Assert.True(_run.WaitFor(Get<SnapshotNetService>().HasSaved()));

        Open(_time.Now);
        _run.WaitForDialog<ChristmasProgressDialog>();
        Click<ChristmasProgressDialog>("CloseButton");
        // Continues the saved night instead of creating a new session, as EnterHouse would.
        Morning(() => _run.Click("StartButtonContinue"));
        Assert.Equal(left, Balls.ConvertAll(ball => ball.Transform.Position));
        Assert.Equal(ObjectState.SECOND_LEVEL, Tree.ObjectState);
        // A restored ball must still work as a tool and add its 5 points to the 5 from before the
        // restart.
        Hang(Balls[0]);
        _run.WaitFor(() => Challenge.Progress == 10);
        Assert.DoesNotContain("ERROR", _run.Log);
    }

    /// <summary>In practice there is no monster to fear, so nothing can be earned either.</summary>
    [Theory]
    [InlineData(LevelDifficulty.PRACTICE, 0, 0)]
    [InlineData(LevelDifficulty.EASY, 3, 5)]
    public void Balls_and_buttons_lie_in_the_house_on_all_levels_but_practice(LevelDifficulty level, int balls, int buttons)
    {
        Open(new DateTimeOffset(2026, 12, 12, 18, 0, 0, TimeSpan.Zero));
        Get<ChristmasChallengeService>().MakeBannerDialogShowed();
        EnterHouse(level);
        Assert.Equal((balls, buttons), (Balls.Count, Scenes.FindAll<ButtonController>().Count));
    }

    [Fact]
    public void A_season_that_begins_while_the_game_runs_is_shown_after_its_next_start()
    {
        // 20:00 plus five hours is 01:00 on 10 December, when the season is on.
        _time.Now += TimeSpan.FromHours(5);
        // The server time is fetched again after the jump, so that the running game works with the
        // later hour.
        _run.WaitFor(Get<ServerTime.ServerTimeService>().Initialize());
        EnterHouse();
        Get<NavigationService>().LoadMenuScreen(showAd: false, showAdvice: false).Done();
        _run.WaitFor(() => Scenes.FindFirst<MainMenuPanel>() != null);
        // Gives a dialog that should not come enough frames to show itself before its absence is
        // checked.
        _run.Frames(100);
        Assert.False(Scenes.Find("ChristmassChallengeTime") is { ActiveInScene: true });
        Assert.False(Get<DialogManager>().HasAnyDialog());
        Assert.DoesNotContain("ERROR", _run.Log);
        Open(_time.Now);
        _run.WaitForDialog<ChristmasBannerDialog>();
    }

    /// <summary>The player hangs a ball on the tree just after the season has ended.</summary>
    [Fact]
    public void A_season_may_end_while_the_game_runs()
    {
        // One hour before the end. The jump of two hours below leads to 01:00 on 11 January.
        Open(new DateTimeOffset(2027, 1, 10, 23, 0, 0, TimeSpan.Zero));
        Get<ChristmasChallengeService>().MakeBannerDialogShowed();
        EnterHouse();
        _time.Now += TimeSpan.FromHours(2);
        _run.WaitFor(Get<ServerTime.ServerTimeService>().Initialize());
        // Hang(1) would wait for 5 more points, which never come after the end, so the ball is
        // hung without that wait.
        HangOne();
        _run.WaitFor(() => _run.Log.Contains("Can't save progress in server"));
        Get<NavigationService>().LoadMenuScreen(showAd: false, showAdvice: false).Done();
        _run.WaitFor(() => Scenes.FindFirst<MainMenuPanel>() != null);
        _run.Frames(100);
        Assert.False(Scenes.Find("ChristmassChallengeTime") is { ActiveInScene: true });
        Assert.False(Get<DialogManager>().HasAnyDialog());
    }

    [Fact]
    public void A_ball_that_could_not_be_sent_counts_together_with_the_next()
    {
        Open(new DateTimeOffset(2026, 12, 12, 18, 0, 0, TimeSpan.Zero));
        Get<ChristmasChallengeService>().MakeBannerDialogShowed();
        EnterHouse();
        // Requests to this path fail until At is null again. The first 5 points must not be lost,
        // so the second ball brings the progress to 10 at once.
        _run.Outage.At = "christmas/increaseProgress";
        HangOne();
        _run.WaitFor(() => _run.Log.Contains("Can't save progress in server"));
        _run.Outage.At = null;
        HangOne();
        _run.WaitFor(() => Challenge.Progress == 10);
    }

    private static List<ChristmasBallToolController> Balls => [.. Scenes.FindAll<ChristmasBallToolController>()];

    private static T Get<T>() => AppContext.Resolve<T>();

    private static string Text<T>(string label) where T : SceneComponent =>
        Get<DialogManager>().GetDialog<T>()!.Object.RequireChildRecursive(label).Get<UILabel>()!.StyledText!;

    /// <summary>The text of the latest message about the season.</summary>
    private static string LastNotice() => string.Join(' ', Scenes.FindAll<ChristmasProgressNotificationPanel>()[^1].Object.AllInChildren<UILabel>().Select(label => label.StyledText));

    /// <returns>The message that the player reads after each ball.</returns>
    private List<string> Hang(int balls)
    {
        var notices = new List<string>();
        for (var i = 0; i < balls; i++)
        {
            var progress = Challenge.Progress;
            HangOne();
            // Waiting for the points of each ball keeps its message apart from that of the next.
            _run.WaitFor(() => Challenge.Progress == progress + 5);
            _run.Frames(5);
            notices.Add(LastNotice());
        }
        return notices;
    }

    /// <summary>
    /// Makes a new ball instead of taking one from the house, so a test can hang more than the
    /// three that lie there. It doesn't wait for the points, since some callers expect them to
    /// fail.
    /// </summary>
    private void HangOne()
    {
        SceneObject? ball = null;
        Get<LocationObjectCreateService>().CreateObjectByPrefabId(LocationObject.LocationObjectBuilder.Create()
            .SetPrefabId("christmasBall").SetPosition(new Position(0, 0, 0)).Build()).Done(made => ball = made);
        // The ball may be handed over in a later frame, so it is used only once the callback has
        // set it.
        _run.WaitFor(() => ball != null);
        Hang(ball!.RequireComponent<ChristmasBallToolController>());
    }

    private void Hang(ChristmasBallToolController ball)
    {
        Get<ToolService>().Take(ball);
        Assert.True(Tree.CanUseTool(Get<ToolService>().Tool!));
        Get<ToolService>().Use(Tree);
        // The ball is gone when it has been used, but its points may come later. Callers who need
        // them must wait for the progress.
        _run.WaitFor(() => !ball.Alive);
    }

    private void EnterHouse(LevelDifficulty level = LevelDifficulty.NORMAL) =>
        Morning(() => Get<SessionService>().CreateSession(Get<SessionBuilder>().Build(new GameSettings { LevelDifficulty = level })));

    private void Morning(Action begin)
    {
        var started = false;
        // The listener is added before the night begins, or the event could pass unheard.
        Get<IterationService>().AddAllEventListener(evt => started |= evt.Name == "iterationStartCompleted");
        begin();
        // Waits up to twenty times, as a single wait may be too short for the start. If the night
        // still has not begun, the failure shows the log.
        for (var i = 0; i < 20 && !started; i++) _run.Until(() => started);
        Assert.True(started, _run.Log);
    }

    private void Open(DateTimeOffset time)
    {
        // The clock is set first, so that the game already starts at the new time.
        _time.Now = time;
        _run.OpenAgain();
        _run.WaitForMenu();
    }

    private void Click<T>(string button) where T : SceneComponent
    {
        // Only for buttons that close their dialog, because the helper waits until it is gone.
        _run.Hands.Click(Get<DialogManager>().GetDialog<T>()!.Object.RequireChildRecursive(button));
        _run.WaitFor(() => !Get<DialogManager>().HasDialog<T>());
    }
}
