/*
 * Plays one continuous round through the shipped house with the keyboard, from a bedroom note to a
 * pile with a button. Each step turns to a thing with LookAt, presses keys with Strike and checks
 * the state that results. Where a step opens a dialog or locks the player, Free must follow before
 * the next step, or the keys would go to the wrong place.
 */
namespace Noxel.Tests.Level.World;

/// <summary>Looks at things in the house and uses them with the keyboard, as a player does.</summary>
public sealed class PlacesPlayTests : QuietNightFixture
{
    private static PlayerController Player => House.Player!;
    private static DialogManager Dialogs => Get<DialogManager>();

    [Fact]
    public void Notes_safe_bell_monitor_buttons_and_ladder_answer_the_keys()
    {
        LookAt("pfNoteBedroom");
        Strike(Key.E);
        Run.WaitForDialog<SheetDialog>();
        Strike(Key.E);
        Free();

        LookAt("pfSafe");
        Strike(Key.E);
        Run.WaitForDialog<PinCodeDialog>();
        // The digit keys must be consecutive in the enum: '7' - '0' is 7, and Digit0 + 7 is
        // Digit7.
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
        // The climb holds the player, so his height is read only after Free has waited for its
        // end.
        Assert.True(Player.IsMovementLocked);
        Free();
        Assert.True(Player.Transform.Position.Y > 6, $"The player is at {Player.Transform.Position}");

        var pile = House.GetControllers<ButtonController>()[0];
        LookAt(pile.ObjectId);
        Strike(Key.E);
        Assert.Equal(ObjectState.DONE, pile.ObjectState);
    }

    private static ObjectState State(string id) => House.GetStateObjectControllerById(id)!.ObjectState;

    private SceneObject LookAt(string id) => Actor.LookAt(House.GetStateObjectControllerById(id)!.Object);

    private void Strike(Key key) => Actor.Strike(key);

    private void Free()
    {
        Run.WaitFor(() => !Dialogs.HasAnyDialog() && !Player.IsMovementLocked && !Player.IsRotationLocked);
        // Ten more frames let a late dialog show itself before the last check.
        Run.Frames(10);
        Assert.False(Dialogs.HasAnyDialog());
    }
}
