using System.Diagnostics;
using System.Numerics;
using Engine;
using Noxel.Core.Model;
using Noxel.Location;
using Noxel.Location.Model;
using Noxel.Menu.UI;
using Noxel.Monster;
using Noxel.Player;
using Noxel.Session;
using Noxel.Session.Model;
using Noxel.Session.Service;
using Noxel.Settings.Model;
using Noxel.Tests.Shell;
using ZelkCommons.Extension;
using ZelkUI.Dialog.Service;

namespace Noxel.Tests.World;

/// <summary>What belongs to the house, used with the player's own eyes and keys.</summary>
public sealed class PlacesPlayTests : IDisposable
{
    private readonly GameRun _run = new();
    private readonly SceneObject _aim;

    public PlacesPlayTests()
    {
        _run.WaitForStart();
        Until(() => Scenes.FindFirst<MainMenuPanel>() != null);
        _run.Frames(100);
        var begun = false;
        Get<IterationService>().AddListener<IterationEvent>(IterationEvent.START_COMPLETED, _ => begun = true);
        Get<SessionService>().CreateSession(Get<SessionBuilder>().Build(new GameSettings { LevelDifficulty = LevelDifficulty.NORMAL }));
        Until(() => begun);
        Get<MonsterService>().MonsterEnabled = false;
        _aim = new SceneObject("aim");
    }

    private static NoxelWorld House => Get<NoxelWorld>();
    private static PlayerController Player => House.Player!;
    private static DialogManager Dialogs => Get<DialogManager>();

    public void Dispose() => _run.Dispose();

    [Fact]
    public void Notes_safe_bell_monitor_buttons_and_ladder_answer_the_keys()
    {
        LookAt("pfNoteBedroom");
        Strike(Key.E);
        Opened<SheetDialog>();
        Strike(Key.E);
        Free();

        LookAt("pfSafe");
        Strike(Key.E);
        Opened<PinCodeDialog>();
        foreach (var digit in House.GetStateObjectControllerById("pfSafe")!.Object.Get<PinLockerController>()!.PinCode) Strike(Key.Digit0 + (digit - '0'));
        Strike(Key.Enter);
        Assert.Equal(ObjectState.OPEN, State("pfSafe"));
        Free();

        LookAt("pfServiceBell");
        Strike(Key.E);
        Assert.Equal(ObjectState.ON, State("pfServiceBell"));

        var screen = LookAt("pfSecurityScreen");
        var before = screen.Get<Renderer>()!.Material;
        Strike(Key.E);
        Assert.NotEqual(before, screen.Get<Renderer>()!.Material);

        LookAt("pfAtticLadder");
        Strike(Key.E);
        Assert.True(Player.IsMovementLocked);
        Free();
        Assert.True(Player.Transform.Position.Y > 6, $"The player is at {Player.Transform.Position}");

        var pile = House.GetControllers<ButtonController>()[0];
        LookAt(pile.ObjectId);
        Strike(Key.E);
        Assert.Equal(ObjectState.DONE, pile.ObjectState);
    }

    private static T Get<T>() => AppContext.Resolve<T>();

    private static ObjectState State(string id) => House.GetStateObjectControllerById(id)!.ObjectState;

    /// <summary>Goes where the thing is in reach and in sight, and turns to it.</summary>
    private SceneObject LookAt(string id)
    {
        var thing = House.GetStateObjectControllerById(id)!.Object;
        var middle = thing.InChildren<Renderer>()!.Bounds.Center;
        _aim.Transform.Position = middle;
        var select = Get<SelectService>();
        for (var away = 0.7f; away < 2.4f; away += 0.3f)
        {
            for (var turn = 0; turn < 360; turn += 30)
            {
                var (sin, cos) = MathF.SinCos(float.DegreesToRadians(turn));
                var beside = middle + new Vector3(sin, 0, cos) * away;
                if (!Nav.Nearest(beside with { Y = middle.Y - 1 }, 1.2f, new NavFilter { Agent = "Humanoid" }, out var floor)) continue;
                Player.SetPosition(new Position(floor.X, floor.Y, floor.Z));
                Player.LookAtOnObject(_aim);
                Get<PlayerService>().RotateUntilAligned(_aim, 20).Done();
                _run.Frames(25);
                if (select.Selected?.Target == thing) return thing;
            }
        }
        throw new InvalidOperationException($"Nobody can look at {id}");
    }

    private void Strike(Key key)
    {
        _run.Hands.Press(key);
        _run.Frames(2);
        _run.Hands.Release(key);
        _run.Frames(3);
    }

    private void Opened<T>() where T : SceneComponent
    {
        Until(() => Dialogs.IsDialogReady(typeof(T)) && Scenes.Find("InputLockFog") is null);
        _run.Frames(50);
    }

    private void Free()
    {
        Until(() => !Dialogs.HasAnyDialog() && !Player.IsMovementLocked && !Player.IsRotationLocked);
        _run.Frames(10);
        Assert.False(Dialogs.HasAnyDialog());
    }

    private void Until(Func<bool> done)
    {
        var time = Stopwatch.StartNew();
        while (!_run.Until(done)) Assert.True(time.Elapsed.TotalMinutes < 2, _run.Log);
    }
}
