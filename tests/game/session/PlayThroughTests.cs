/*
 * Plays whole games through the real menus, dialogs and services. Open must come first in each
 * test: it starts the game, waits for the menu and begins to record the events of sessions and
 * iterations in _heard. Morning, Opened and Until then keep the test in step with the game, which
 * loads beside the frames. Most checks read the order or the count of the recorded events. Dispose
 * ends the run that Open has created.
 */
using System.Diagnostics;
using Engine;
using Noxel.Core.UI.Dialog;
using Noxel.Cutscene.Overlay;
using Noxel.Location;
using Noxel.Location.Model;
using Noxel.Menu.UI;
using Noxel.Money;
using Noxel.Monster;
using Noxel.Player;
using Noxel.Quest;
using Noxel.Session;
using Noxel.Session.Model;
using Noxel.Session.Service;
using Noxel.Session.UI;
using Noxel.Settings.Model;
using Noxel.Settings.Service;
using Noxel.Settings.UI;
using Noxel.Tests.Shell;
using WebApi;
using ZelkCommons.Extension;
using ZelkUI.Dialog.Service;

namespace Noxel.Tests.Session;

/// <summary>Whole games in the real house, from the menu to the menu.</summary>
public sealed class PlayThroughTests : IDisposable
{
    private readonly List<string> _heard = [];
    private GameRun _run = null!;

    private static PlayerController Player => Get<NoxelWorld>().Player!;
    private static GameSession Session => Get<SessionService>().GameSession;

    public void Dispose() => _run.Dispose();

    [Fact]
    public void Days_follow_each_other_until_the_last_and_the_game_can_be_played_again()
    {
        Open();
        // The first game of all begins without questions.
        Get<TechSettingsService>().IncreasePlayCount();
        Click("StartButtonOptions");
        Opened<StartGameDialog>();
        Click("PRACTICE");
        // The button in the menu has the same name, so this one is looked up inside the dialog.
        Click(Get<DialogManager>().GetDialog<StartGameDialog>()!.Object.RequireChildRecursive("StartButtonOptions"));
        Morning(1);
        Assert.Equal(LevelDifficulty.PRACTICE, Session.Level);
        // Each critical hit ends the day, and the next one begins by itself until the fifth.
        for (var day = 2; day <= 5; day++)
        {
            Get<PlayerService>().CriticalHit(lockPlayer: true);
            Morning(day);
        }
        // One more day can be bought, and that is the last.
        EarnButtons(100);
        Get<PlayerService>().CriticalHit(lockPlayer: true);
        Opened<BuyLifeDialog>();
        Click("PriceButton");
        // This is the sixth morning to begin, but the bought day doesn't raise the count, which
        // stays at 5.
        Morning(6, dayCount: 5);
        Assert.True(Session.IsUsedBonusLives());
        // The extra day has cost 50 of the 100 buttons.
        Assert.Equal(50, Get<MoneyService>().Money);
        Get<PlayerService>().CriticalHit(lockPlayer: true);
        Opened<LoseDialog>();
        Assert.Equal(["iterationFinished", "sessionFinished"], _heard[^2..]);

        // Morning counts the starts in this list, so it must be emptied before a new game can
        // begin with day 1 again.
        _heard.Clear();
        Click("ReplayButton");
        Morning(1);
        Assert.Equal(["iterationStarted", "iterationStartCompleted", "sessionStarted"], _heard);
        Get<PauseService>().PauseGame();
        Opened<PlayerSettingsGameDialog>();
        Click("pfExitButton");
        Opened<ConfirmDialog>();
        Click("YesButton");
        Until(() => Scenes.FindFirst<MainMenuPanel>() != null);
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
        Win(way);
        Until(() => Scenes.FindFirst<CutsceneOverlay>() is { Object.Active: true });
        // The scene gets some frames to run, to show that the session doesn't finish while it
        // plays. Skipping it is what leads on to the win dialog.
        _run.Frames(50);
        Assert.Equal(0, _heard.Count(name => name == "sessionFinished"));
        Click("SkipCutsceneButton");
        Opened<WinDialog>();
        Assert.Equal(["iterationFinished", "sessionFinished"], _heard[^2..]);
        Click("ExitButton");
        Until(() => Scenes.FindFirst<MainMenuPanel>() != null);
        NothingFailed();
    }

    [Theory]
    [InlineData("Embeded/Cutscene/Prefab/pfMainDoorWitOutQuest.template.xml")]
    [InlineData("Embeded/UI/ScreenEffect/pfBlackScreenEffect.template.xml")]
    public void A_scene_that_cannot_be_shown_holds_nobody_up(string scene)
    {
        Open(without: scene);
        Start(LevelDifficulty.EASY);
        Morning(1);
        Assert.Equal(1, Mixer.MasterVolume);
        Win(QuestType.MAIN_DOOR);
        // Without the cutscene's prefab the game goes straight to the win dialog. Without the
        // black screen the cutscene itself must still appear.
        if (scene.Contains("Cutscene")) Opened<WinDialog>();
        else Until(() => Scenes.FindFirst<CutsceneOverlay>() is { Object.Active: true });
    }

    /// <summary>Things that the house misses are none of the session's business.</summary>
    private void NothingFailed()
    {
        // Splitting at a line break with a bracket keeps an entry of several lines, such as one
        // with a stack trace, in one piece. The split eats the bracket, hence "ERROR]" without its
        // opening one.
        var failed = _run.Log.Split("\n[").Where(
            entry => entry.StartsWith("ERROR]") && !entry.Contains("can't come to life") && !entry.Contains("Can't load prefab"));
        Assert.True(!failed.Any(), string.Join("\n", failed));
    }

    private static T Get<T>() => AppContext.Resolve<T>();

    /// <summary>Loading goes on beside the frames, so on a busy machine it takes more of them.</summary>
    private void Until(Func<bool> done)
    {
        // The run's own wait gives up after a while and returns false. It is repeated until two
        // minutes of real time are over, and then the test fails with the events and the log.
        var time = Stopwatch.StartNew();
        while (!_run.Until(done)) Assert.True(time.Elapsed.TotalMinutes < 2, string.Join('\n', _heard) + "\n" + _run.Log);
    }

    private void Opened<T>() where T : SceneComponent
    {
        // A dialog can be ready while the fog still covers it, so both are awaited before a test
        // clicks.
        Until(() => Get<DialogManager>().IsDialogReady(typeof(T)) && Scenes.Find("InputLockFog") is null);
        // Its buttons may still be on their way.
        _run.Frames(50);
    }

    private void Click(string name) => Click(Scenes.Find(name)!);

    private void Click(SceneObject control)
    {
        _run.Hands.Click(control);
        _run.Frames(3);
    }

    /// <summary>
    /// Puts each target of the quest into its wanted state, in the order of the steps, so nobody
    /// has to walk through the house. The way must exist in the current level and its objects must
    /// be loaded.
    /// </summary>
    private static void Win(QuestType way)
    {
        foreach (var step in Get<QuestManager>().FindQuestByType(way)!.Steps)
            Get<NoxelWorld>().GetStateObjectControllerById(step.TargetId)!.ObjectState = step.TargetState;
    }

    /// <summary>
    /// Creates the session directly and skips the start dialog, for tests in which the menu doesn't
    /// matter.
    /// </summary>
    private void Start(LevelDifficulty level) =>
        Get<SessionService>().CreateSession(Get<SessionBuilder>().Build(new GameSettings { LevelDifficulty = level }));

    private void Open(string? without = null)
    {
        _run = new GameRun(broken: without == null ? null : (without, null));
        _run.WaitForStart();
        Until(() => Scenes.FindFirst<MainMenuPanel>() != null);
        _run.Frames(100);
        // The listeners are added once the menu stands and before any session, so _heard begins
        // with the first game.
        Get<SessionService>().AddAllEventListener(evt => _heard.Add(evt.Name));
        Get<IterationService>().AddAllEventListener(evt => _heard.Add(evt.Name));
    }

    /// <summary>
    /// The server must own the buttons, or it couldn't take the price of a purchase from them. This
    /// bare request doesn't touch the game's balance, which is therefore set by hand. It is set and
    /// not added to, so the game shows exactly the given count.
    /// </summary>
    private void EarnButtons(int count)
    {
        var earned = false;
        Get<ApiClient>().Request<bool>(ApiRequest.Create("buttons/add").AddParam("buttonCount", count).Build()).Then(added => { earned = added; });
        Until(() => earned);
        Get<MoneyService>().Money = count;
    }

    private void Morning(int day) => Morning(day, day);

    /// <summary>
    /// Waits for the start number "day" since _heard was last emptied, then checks that the player
    /// and the monster can move and the clock runs. The two numbers differ only after a bought day.
    /// </summary>
    private void Morning(int day, int dayCount)
    {
        Until(() => _heard.Count(name => name == "iterationStartCompleted") == day);
        Assert.Equal(dayCount, Session.DayCount);
        Assert.Equal((false, false, false), (Player.IsMovementLocked, Player.IsRotationLocked, Player.AnimationPlaying));
        Assert.False(Get<MonsterService>().MonsterController.IsMovementLocked);
        Assert.Equal(1, Clock.TimeScale);
    }
}
