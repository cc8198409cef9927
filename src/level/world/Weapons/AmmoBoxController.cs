/*
 * Loads weapons from a box or from a single piece that lies about. CanUseTool decides whether a
 * tool fits, then Use adds a round to the weapon, takes one from the box and dispatches the
 * events. SingleAmmoController follows the same path and then switches its object off.
 */
namespace Noxel.Location;

/// <summary>A box of ammunition with which the player loads his weapon.</summary>
public class AmmoBoxController : WorldObjectController<AmmoBoxModel>, ISelectable, IToolUsable
{
    private int _currentAmmoCount;

    public WeaponType WeaponType => Model.WeaponType;
    public float ReactDistance => SelectableDelegate.ReactDistance;
    public SceneObject Target => SelectableDelegate.Target;
    public bool Selected => SelectableDelegate.Selected;

    public int CurrentAmmoCount
    {
        get => _currentAmmoCount;
        // Each assignment dispatches CHANGED, even with an equal value. Init writes the field
        // instead and so doesn't dispatch it.
        set
        {
            _currentAmmoCount = value;
            Dispatch(new WorldObjectEvent(WorldObjectEvent.CHANGED, Target));
        }
    }

    protected DefaultSelectableDelegate SelectableDelegate { get; private set; } = null!;

    public override void Init(AmmoBoxModel model)
    {
        base.Init(model);
        _currentAmmoCount = model.MaxAmmoCount;
        SelectableDelegate = Object.Add<DefaultSelectableDelegate>();
        SelectableDelegate.Init(model);
    }

    /// <summary>
    /// Asks the model, not the current count. Use counts down here too, from -1 to -2 and on,
    /// without changing the answer.
    /// </summary>
    public bool IsInfiniteAmmo() => Model.MaxAmmoCount < 0;

    public bool CanTakeAmmo() => IsInfiniteAmmo() || _currentAmmoCount > 0;

    public bool CanUseTool(IToolController tool) =>
        tool.Target.Get<WeaponController>() is { } weapon && weapon.CanReload() && CanTakeAmmo() && weapon.WeaponType == WeaponType;

    public virtual void Use(IToolController tool)
    {
        // Checks only for a weapon and for ammunition. That the weapon has room and is of the
        // right type must be asked of CanUseTool beforehand.
        if (tool.Target.Get<WeaponController>() is not { } weapon || !CanTakeAmmo()) return;
        weapon.Reload();
        CurrentAmmoCount--;
        Dispatch(new UseToolEvent(UseToolEvent.TOOL_USED));
    }

    public void Select() => SelectableDelegate.Select();

    public void Deselect() => SelectableDelegate.Deselect();

    public bool IsReachable(float distance) => SelectableDelegate.IsReachable(distance);
}

/// <summary>A single piece of ammunition that lies about.</summary>
public sealed class SingleAmmoController : AmmoBoxController
{
    private bool _there;

    /// <summary>False once the player has taken the ammunition.</summary>
    public new bool Enabled
    {
        get => _there;
        // Hides the base member, so code that holds this object as an AmmoBoxController doesn't
        // reach this setter.
        set => Object.Active = _there = value;
    }

    public override void Init(AmmoBoxModel model)
    {
        base.Init(model);
        _there = true;
    }

    public override void Use(IToolController tool)
    {
        base.Use(tool);
        // Deselected while the object is still active, after the base has dispatched its events.
        SelectableDelegate.Deselect();
        Enabled = false;
    }
}
