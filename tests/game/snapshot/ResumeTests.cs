/*
 * Plays a night in the house, changes as much of it as it can, leaves through the menu and opens
 * the program again. A snapshot taken before leaving is compared with one taken after the game was
 * continued, and then the game is won to see that the save is gone. OpenMenu must run after each
 * opening, because it adds the listener that Morning depends on. Waiting goes through Until, which
 * runs frames until a condition holds.
 */
using System.Diagnostics;
using Engine;
using Noxel.Core.UI.Dialog;
using Noxel.Cutscene.Overlay;
using Noxel.Location;
using Noxel.Location.Model;
using Noxel.Menu.UI;
using Noxel.Monster;
using Noxel.Player;
using Noxel.Quest;
using Noxel.Room;
using Noxel.Session;
using Noxel.Session.Service;
using Noxel.Session.UI;
using Noxel.Settings.Model;
using Noxel.Settings.UI;
using Noxel.Snapshot.Service;
using Noxel.Tests.Shell;
using ZelkCommons.Extension;
using ZelkUI.Dialog.Service;
using ZelkUI.Element.Text;

namespace Noxel.Tests.Snapshot;

/// <summary>Games in the real house that are left and taken up again, with the real server.</summary>
public sealed class ResumeTests : IDisposable
{
    /// <summary>Clocks go on.</summary>
    private static readonly string[] Clocks = ["/sesDur", "/itrDur", "/exprStrtStnTm", "/exprdChngTm", "/exprdStrRngTm", "/expdStrLckTm"];

    private readonly GameRun _run = new();
    /// <summary>
    /// Counts the finished starts of a day, for new and for continued games alike. Morning waits
    /// for it to grow.
    /// </summary>
    private int _mornings;

    public ResumeTests() => OpenMenu();

    private static PlayerController Player => Get<NoxelWorld>().Player!;

    public void Dispose() => _run.Dispose();

    [Fact]
    public void A_game_that_was_left_goes_on_the_next_day_and_can_be_won()
    {
        Play(LevelDifficulty.NORMAL);
        TouchAll();
        // Some take their time. What passes by itself begins anew, or it would be over by then.
        _run.Frames(300);
        Get<NoxelWorld>().Monster.StunStartTime = Clock.Time;
        Get<NoxelWorld>().GetControllers<BellController>().ForEach(bell => bell.RingBell());
        Get<PauseService>().PauseGame();
        Opened<PlayerSettingsGameDialog>();
        // Taken while the game is paused, so that the state can't move on between this record and
        // the one saved on leaving.
        var before = Get<NoxelSnapshotService>().CreateSnapshot();
        Click("pfExitButton");
        Opened<ConfirmDialog>();
        Click("YesButton");
        Until(() => Scenes.FindFirst<MainMenuPanel>() != null);
        _run.OpenAgain();
        OpenMenu();
        Assert.Equal("Day 1 · Normal", Scenes.Find("SavedGame")!.Get<UILabel>()!.StyledText);
        Click("StartButtonContinue");
        Morning();
        // The clocks are left out of the comparison because they run on during the frames after
        // the morning.
        Assert.Empty(SavedRecords.Differences(before, Get<NoxelSnapshotService>().CreateSnapshot(), Clocks));

        // Puts each step's object straight into the state the quest asks for, which completes the
        // quest without the tools.
        foreach (var step in Get<QuestManager>().FindQuestByType(QuestType.PUMP)!.Steps)
            Get<NoxelWorld>().GetStateObjectControllerById(step.TargetId)!.ObjectState = step.TargetState;
        Until(() => Scenes.FindFirst<CutsceneOverlay>() is { Object.Active: true });
        Click("SkipCutsceneButton");
        Opened<WinDialog>();
        Click("ExitButton");
        Until(() => Scenes.FindFirst<MainMenuPanel>() != null);
        Assert.Null(Scenes.Find("StartButtonContinue"));
        _run.OpenAgain();
        OpenMenu();
        // The missing button above shows that the menu has no game to offer. This check after a
        // new start shows that none was kept on the device or the server either.
        Assert.False(Get<SnapshotNetService>().ExistsSnapshot());
    }

    private static T Get<T>() => AppContext.Resolve<T>();

    /// <summary>Changes what can be changed, and leaves the player in a wardrobe with full pockets.</summary>
    private static void TouchAll()
    {
        var (world, tools) = (Get<NoxelWorld>(), Get<ToolService>());
        world.Monster.HitByBullet(BulletType.STUN_BULLET, 100);
        // Doors need the player's position to open, and triggers react as if an object had touched
        // them. Other things move one state on, except the escape doors, which stay as they are.
        foreach (var thing in world.GetControllers<StateObjectController>())
        {
            if (thing is DoorController door) door.Open(Player.Position);
            else if (thing is TriggerStateObjectObjectController trigger) trigger.ReactOnObject();
            else if (thing is not EscapeDoorController) thing.MoveToNextState();
        }
        world.GetControllers<WallpaperController>().ForEach(wall => wall.ChangeWallpaper("World/Wallpaper/mtWallFrost@embeded"));
        var found = world.GetControllers<DefaultToolObjectController>();
        // Each bench gets at most one part that fits. The part is removed from the list, so that
        // it can't be given to another bench or put in a pocket below.
        foreach (var bench in world.GetControllers<CraftController>())
            if (found.Find(bench.CanUseTool) is { } part)
            {
                bench.Use(part);
                found.Remove(part);
            }
        foreach (var tool in found.Take(5)) tools.Take(tool);
        // Takes the first flashlight if there is one. The player gets its model, and the one in
        // the house is switched off, as if it had been picked up.
        if (world.GetControllers<FlashlightTakeController>() is [var light, ..])
        {
            Player.Object.Get<FlashlightController>()!.Activate(light.FlashlightModel);
            light.Activated = false;
        }
        var place = world.GetControllers<SafePlaceController>()[0];
        // The player is put at the wardrobe's exit before he enters it.
        Player.SetPosition(place.ExitPosition!);
        place.Enter(Player);
        Assert.True(Player.HiddenInSafePlace);
    }

    private void Play(LevelDifficulty level)
    {
        Get<SessionService>().CreateSession(Get<SessionBuilder>().Build(new GameSettings { LevelDifficulty = level }));
        Morning();
    }

    /// <summary>
    /// The count is read on entry, so this must be called before the day has finished starting. A
    /// start that was already counted would leave it waiting until Until gives up.
    /// </summary>
    private void Morning()
    {
        var before = _mornings;
        Until(() => _mornings > before);
        _run.Frames(5);
    }

    private void OpenMenu()
    {
        _run.WaitForStart();
        Until(() => Scenes.FindFirst<MainMenuPanel>() != null);
        _run.Frames(100);
        Get<IterationService>().AddListener<IterationEvent>(IterationEvent.START_COMPLETED, _ => _mornings++);
    }

    /// <summary>
    /// A dialog can be ready while the input is still locked, and clicks would then be lost. So the
    /// lock's fog must be gone as well.
    /// </summary>
    private void Opened<T>() where T : SceneComponent
    {
        Until(() => Get<DialogManager>().IsDialogReady(typeof(T)) && Scenes.Find("InputLockFog") is null);
        _run.Frames(50);
    }

    private void Click(string name) => Click(Scenes.Find(name)!);

    private void Click(SceneObject control)
    {
        _run.Hands.Click(control);
        _run.Frames(3);
    }

    /// <summary>
    /// A single run of frames may end before the condition holds, so it is repeated for up to a
    /// minute of real time. After that the test fails with the program's log.
    /// </summary>
    private void Until(Func<bool> done)
    {
        var time = Stopwatch.StartNew();
        while (!_run.Until(done)) Assert.True(time.Elapsed.TotalMinutes < 1, _run.Log);
    }
}
