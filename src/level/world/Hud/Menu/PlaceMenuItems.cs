/*
 * Holds the actions on places and fixtures of the house: doors, hiding places, pin locks, camera
 * screens, stairs, notes and buttons. Each class looks up its component on the selected thing anew
 * at every call, so nothing is cached when the selection changes. RightMenuManager asks IsVisible
 * to show or hide the button and to choose an action for a key; a click or key press then ends in
 * Interact, which mostly hands the work to a service.
 */
namespace Noxel.Location;

public sealed class OpenDoorMenuItem : AbstractMenuItem
{
    [Inject] private DoorWorldService _doorWorldService = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;

    private IDoorController? Door => SelectService.GetSelectedComponent<IDoorController>();

    private Position Here => _world.Require().Player!.Position;

    /// <summary>
    /// The door must be shut and at rest. A blocked door is still offered if it gives way from
    /// where the player stands.
    /// </summary>
    public override bool IsVisible() => Door is { Selected: true, Opened: false, DoorMoving: false } door && (!door.Blocked || GivesWay(door));

    /// <summary>
    /// Needs a selected door and throws without one, whereas CloseDoorMenuItem does nothing in that
    /// case.
    /// </summary>
    public override void Interact()
    {
        var door = Door ?? throw new InvalidOperationException("There is no door to open");
        // Asked before the normal opening, so a door that gives way is pulled open from the
        // player's position even if it is blocked. The cast holds because GivesWay is true only
        // for a DoorController.
        if (GivesWay(door)) ((DoorController)door).PullOpen(Here);
        else _doorWorldService.Open(door.Name, Here);
    }

    private bool GivesWay(IDoorController door) => door is DoorController latched && latched.GivesWay(Here);
}

public sealed class CloseDoorMenuItem : AbstractMenuItem
{
    [Inject] private DoorWorldService _doorWorldService = null!;

    /// <summary>
    /// Looks for DoorController and not IDoorController, so a door of another class gets no button
    /// for closing.
    /// </summary>
    private DoorController? Door => SelectService.GetSelectedComponent<DoorController>();

    public override bool IsVisible() => Door is { Selected: true, Opened: true, DoorMoving: false };

    public override void Interact()
    {
        if (Door is { } door) _doorWorldService.Close(door.Object.Name);
    }
}

public sealed class EnterSafePlaceMenuItem : AbstractMenuItem
{
    [Inject] private SafePlaceWorldService _safePlaceWorldService = null!;

    private SafePlaceController? Place => SelectService.GetSelectedComponent<SafePlaceController>();

    /// <summary>
    /// CanInteract can change while the player walks and the selection stays the same, which is why
    /// RightMenuManager checks it on each update.
    /// </summary>
    public override bool IsVisible() => Place is { Selected: true } place && place.IsEmpty() && _safePlaceWorldService.CanInteract(place);

    public override void Interact()
    {
        if (Place is { } place) _safePlaceWorldService.Enter(place);
    }
}

public sealed class ExitSafePlaceMenuItem : AbstractMenuItem
{
    [Inject] private SafePlaceWorldService _safePlaceWorldService = null!;

    /// <summary>
    /// Depends on the place the player is in and not on the selection, so he can leave whatever he
    /// looks at.
    /// </summary>
    public override bool IsVisible() => _safePlaceWorldService.CurrentSafePlace != null;

    public override void Interact()
    {
        if (IsVisible()) _safePlaceWorldService.Exit();
    }
}

public sealed class PinCodeMenuItem : AbstractMenuItem
{
    [Inject] private PinService _pinService = null!;

    private PinLockerController? Locker => SelectService.GetSelectedComponent<PinLockerController>();

    public override bool IsVisible() => Locker is { Selected: true, Opened: false };

    public override void Interact()
    {
        if (Locker is { } locker) _pinService.OpenDialog(locker.ObjectId);
    }
}

public sealed class SecurityCameraScreenMenuItem : AbstractMenuItem
{
    [Inject] private SecurityCameraScreenService _securityCameraScreenService = null!;

    private SecurityCameraScreenController? Screen => SelectService.GetSelectedComponent<SecurityCameraScreenController>();

    public override bool IsVisible() => Screen is { Selected: true };

    public override void Interact()
    {
        if (Screen is { } screen) _securityCameraScreenService.ToggleCamera(screen.Object.Name);
    }
}

/// <summary>
/// Both directions make the same call to StairsService; the subclasses differ only in when their
/// button shows. The stairs are identified by the name of their object.
/// </summary>
public abstract class StairsMenuItem : AbstractMenuItem
{
    [Inject] protected StairsService StairsService { get; private set; } = null!;

    protected StairsController? Stairs => SelectService.GetSelectedComponent<StairsController>();

    public override void Interact()
    {
        if (Stairs is { } stairs) StairsService.InteractStairs(stairs.Object.Name);
    }
}

public sealed class ClimbUpStairsMenuItem : StairsMenuItem
{
    public override bool IsVisible() => Stairs is { Selected: true } stairs && StairsService.CanClimbUp(stairs.Object.Name);
}

public sealed class ComeDownStairsMenuItem : StairsMenuItem
{
    public override bool IsVisible() => Stairs is { Selected: true } stairs && StairsService.CanComeDown(stairs.Object.Name);
}

public sealed class NoteMenuItem : AbstractMenuItem
{
    [Inject] private NoteService _noteService = null!;

    /// <summary>
    /// Both components are needed: the controller tells whether the note is selected, and the model
    /// is what the dialog gets.
    /// </summary>
    public override bool IsVisible() =>
        SelectService.GetSelectedComponent<NoteModel>() != null && SelectService.GetSelectedComponent<NoteController>() is { Selected: true };

    public override void Interact()
    {
        if (SelectService.GetSelectedComponent<NoteModel>() is { } note) _noteService.OpenDialog(note);
    }
}

public sealed class ButtonMenuItem : AbstractMenuItem
{
    private ButtonController? Pile => SelectService.GetSelectedComponent<ButtonController>();

    /// <summary>
    /// Offered only in the NORMAL state; once the button has left it, the action is gone until the
    /// state returns.
    /// </summary>
    public override bool IsVisible() => Pile is { Selected: true, ObjectState: ObjectState.NORMAL };

    public override void Interact() => Pile?.Interact();
}
