/*
 * Holds the actions for taking, using and dropping tools and weapons, setting traps, locking doors
 * and handling the flashlight. Some depend on the selected thing, some on the tool in the player's
 * hand, and some on both, as for using a tool or locking a door. The classes decide only whether
 * an action is possible and pass it on; ToolService and the more special services change the
 * state, and RightMenuManager redraws the buttons on tool events.
 */
namespace Noxel.Location;

/// <summary>An action for which the player needs a tool or picks one up.</summary>
public abstract class BaseToolMenuItem : AbstractMenuItem
{
    [Inject] protected ToolService ToolService { get; private set; } = null!;

    /// <summary>
    /// Read from the service on each call, so it follows every change of tool; it is null when
    /// there is none.
    /// </summary>
    protected IToolController? Tool => ToolService.Tool;
}

public sealed class TakeToolMenuItem : BaseToolMenuItem
{
    private DefaultToolObjectController? Lying => SelectService.GetSelectedComponent<DefaultToolObjectController>();

    public override bool IsVisible() => Lying is { Selected: true };

    public override void Interact()
    {
        if (Lying is { } tool) ToolService.Take(tool);
    }
}

public sealed class TakeWeaponMenuItem : BaseToolMenuItem
{
    private WeaponController? Lying => SelectService.GetSelectedComponent<WeaponController>();

    public override bool IsVisible() => Lying is { Selected: true };

    public override void Interact()
    {
        if (Lying is { } weapon) ToolService.Take(weapon);
    }
}

public sealed class UseToolMenuItem : BaseToolMenuItem
{
    /// <summary>
    /// Lets the use key run this action too when nothing else answers that key.
    /// </summary>
    public override bool IsWanted => true;

    private IToolUsable? Usable => SelectService.GetSelectedComponent<IToolUsable>();

    /// <summary>
    /// The usable component must itself be the selected one, not merely sit on the same object as
    /// another selected component. Things with a menu item of their own are left to that item, so
    /// that two buttons don't offer the same use.
    /// </summary>
    public override bool IsVisible() => Usable is ISelectable { Selected: true } thing && !Usable.HasOwnMenuItem && ReferenceEquals(SelectService.Selected, thing)
        && Tool is { ToolUsed: false } tool && Usable.CanUseTool(tool);

    public override void Interact()
    {
        if (Usable is { } usable) ToolService.Use(usable);
    }
}

public sealed class DropToolMenuItem : BaseToolMenuItem
{
    [Inject] private SessionInventoryManager _inventoryManager = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;

    /// <summary>
    /// The tool must be unused and the selected inventory entry not virtual, and a player in a
    /// hiding place can't drop anything. Without a world or a player, the last pattern fails and
    /// the button is hidden.
    /// </summary>
    public override bool IsVisible() =>
        Tool is { ToolUsed: false } && _inventoryManager.Selected is { IsVirtual: false } && _world.Get()?.Player is { HiddenInSafePlace: false };

    public override void Interact() => ToolService.Drop();
}

public sealed class ShootWeaponMenuItem : BaseToolMenuItem
{
    [Inject] private WeaponService _weaponService = null!;

    /// <summary>
    /// Needs no selected thing; the weapon service alone decides.
    /// </summary>
    public override bool IsVisible() => _weaponService.CanShoot();

    public override void Interact() => _weaponService.Shoot();
}

/// <summary>Puts the tool in the player's hand on the floor, where it becomes a trap or another thing.</summary>
public class ChargeTrapMenuItem : BaseToolMenuItem
{
    [Inject] private UseToolOnGroundService _useToolOnGroundService = null!;

    /// <summary>
    /// CurrentTool is checked first, so the question about the ground is asked only when there is a
    /// tool to place.
    /// </summary>
    public override bool IsVisible() => _useToolOnGroundService.CurrentTool != null && _useToolOnGroundService.CanUseObjectOnGround();

    public override void Interact() => _useToolOnGroundService.CreateObjectOnGround();
}

/// <summary>
/// Behaves just like ChargeTrapMenuItem; the separate type gives FILL_RAT_DISH its own row and
/// button.
/// </summary>
public sealed class PlaceRatDishMenuItem : ChargeTrapMenuItem;

public sealed class PlayerTrapChargeMenuItem : BaseToolMenuItem
{
    [Inject] private PlayerTrapToolService _playerTrapToolService = null!;

    /// <summary>
    /// Only the type of the tool counts; neither a selected thing nor the ground is checked here.
    /// </summary>
    public override bool IsVisible() => Tool is { ToolType: ToolType.PLAYER_TRAP_TOOL };

    public override void Interact() => _playerTrapToolService.ChargeTrap();
}

public sealed class LockDoorMenuItem : BaseToolMenuItem
{
    [Inject] private DoorLockWorldService _doorLockWorldService = null!;

    private DoorController? Door => SelectService.GetSelectedComponent<DoorController>();

    public override bool IsVisible() => Tool is { } tool && Door is { Selected: true } door && door.CanLock(tool);

    public override void Interact()
    {
        // The lock is taken from the tool before the drop, because Tool may no longer lead to it
        // afterwards. A tool without a lock ends the action quietly.
        if (Tool?.Target.Get<ToolDoorLockController>() is not { } doorLock) return;
        // Checked before the drop, so a missing door throws while the player still holds the tool.
        var door = Door ?? throw new InvalidOperationException("There is no door to lock");
        ToolService.Drop();
        _doorLockWorldService.LockDoor(door.ObjectId, doorLock);
    }
}

public sealed class AddFlashlightMenuItem : BaseToolMenuItem
{
    [Inject] private FlashlightService _flashlightService = null!;

    /// <summary>
    /// Relies on the flashlight service for the lamp that was found, and not on SelectService as
    /// the other pick-ups do.
    /// </summary>
    public override bool IsVisible() => _flashlightService.FlashlightTakeController is { Selected: true };

    public override void Interact()
    {
        if (_flashlightService.FlashlightTakeController is { } found) _flashlightService.Activate(found.FlashlightModel);
    }
}

public sealed class FlashlightOnMenuItem : BaseToolMenuItem
{
    [Inject] private FlashlightService _flashlightService = null!;

    /// <summary>
    /// Until the flashlight is activated, neither this nor FlashlightOffMenuItem shows. After that
    /// exactly one of them does, so their shared key works as a toggle.
    /// </summary>
    public override bool IsVisible() => _flashlightService.Activated && !_flashlightService.IsActive();

    public override void Interact() => _flashlightService.SwitchOn();
}

public sealed class FlashlightOffMenuItem : BaseToolMenuItem
{
    [Inject] private FlashlightService _flashlightService = null!;

    public override bool IsVisible() => _flashlightService.Activated && _flashlightService.IsActive();

    public override void Interact() => _flashlightService.SwitchOff();
}
