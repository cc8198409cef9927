/*
 * Plays a real night and uses the things of the house one after another by looking at them and
 * striking keys. The constructor begins the night, so the house exists before the test body asks
 * for it. Each step that opens a dialog or holds the player ends with Free, because the next
 * LookAt needs a player who can move.
 */
using Engine;
using Noxel.Location;
using Noxel.Location.Model;
using Noxel.Monster;
using Noxel.Player;
using Noxel.Session;
using Noxel.Session.Model;
using Noxel.Session.Service;
using Noxel.Tests.Shell;
using ZelkCommons.Extension;
using ZelkUI.Dialog.Service;

namespace Noxel.Tests.World;

/// <summary>What belongs to the house, used with the player's own eyes and keys.</summary>
public sealed class PlacesPlayTests : IDisposable
{
    private readonly GameRun _run = new();
    private readonly HousePlayer _player;

    public PlacesPlayTests()
    {
        _player = new HousePlayer(_run);
        _player.BeginNight(LevelDifficulty.NORMAL);
        // The monster could otherwise strike or hold the player in the middle of a step.
        Get<MonsterService>().MonsterEnabled = false;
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
        _run.WaitForDialog<SheetDialog>();
        Strike(Key.E);
        Free();

        LookAt("pfSafe");
        Strike(Key.E);
        _run.WaitForDialog<PinCodeDialog>();
        // The code is read from the safe itself. For '7' the sum is Digit0 + 7, which relies on
        // the digit keys following each other in the enum.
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

        // Any pile will do, so the first is taken and found again by its id.
        var pile = House.GetControllers<ButtonController>()[0];
        LookAt(pile.ObjectId);
        Strike(Key.E);
        Assert.Equal(ObjectState.DONE, pile.ObjectState);
    }

    private static T Get<T>() => AppContext.Resolve<T>();

    private static ObjectState State(string id) => House.GetStateObjectControllerById(id)!.ObjectState;

    private SceneObject LookAt(string id) => _player.LookAt(House.GetStateObjectControllerById(id)!.Object);

    private void Strike(Key key) => _player.Strike(key);

    private void Free()
    {
        // After both locks and all dialogs are gone, ten more frames pass, and the last check
        // catches a dialog that opened in them.
        _run.WaitFor(() => !Dialogs.HasAnyDialog() && !Player.IsMovementLocked && !Player.IsRotationLocked);
        _run.Frames(10);
        Assert.False(Dialogs.HasAnyDialog());
    }
}
