/*
 * Lets the player take a flashlight that lies in the house, and switches the one in his hand.
 * FlashlightTakeController is the lying object; it leaves selection to a delegate that its Init
 * creates, so Init must come first. FlashlightService takes the selected object, passes the given
 * model to the player's FlashlightController, hides the object and turns the light on. Its own
 * Init makes the light go out when the player dies.
 */
namespace Noxel.Player;

/// <summary>A flashlight that lies in the house until the player takes it.</summary>
public sealed class FlashlightTakeController : WorldObjectController<FlashlightModel>, ISelectable
{
    private DefaultSelectableDelegate _selectableDelegate = null!;
    private bool _activated;

    public FlashlightModel FlashlightModel => Model;
    public float ReactDistance => _selectableDelegate.ReactDistance;
    public SceneObject Target => Object;
    public bool Selected => _selectableDelegate.Selected;

    /// <summary>True until the player takes the flashlight.</summary>
    public bool Activated
    {
        get => _activated;
        set => Object.Active = _activated = value;
    }

    public override void Init(FlashlightModel model)
    {
        base.Init(model);
        _selectableDelegate = Object.Add<DefaultSelectableDelegate>();
        _selectableDelegate.Init(model);
        _activated = true;
    }

    public void Select() => _selectableDelegate.Select();

    public void Deselect() => _selectableDelegate.Deselect();

    public bool IsReachable(float distance) => _selectableDelegate.IsReachable(distance);
}

/// <summary>Picks the flashlight up, and switches it.</summary>
public sealed class FlashlightService : SceneComponent, IWorldServiceInitiable
{
    private const string SwitchSound = "Audio/Sound/SwitchClick";

    private readonly Listening _listening = new();
    [Inject] private IoCProvider<NoxelWorld> _noxelWorld = null!;
    [Inject] private SelectService _selectService = null!;
    private FlashlightController? _flashlight;

    public FlashlightTakeController? FlashlightTakeController => _selectService.GetSelectedComponent<FlashlightTakeController>();

    /// <summary>True once the player has a flashlight.</summary>
    public bool Activated
    {
        get => Flashlight is { Activated: true };
        set => Flashlight!.Activated = value;
    }

    /// <summary>
    /// Keeps the controller once found and searches again when OrNull gives null. Without a world
    /// or a player this is null, so switching needs a player.
    /// </summary>
    private FlashlightController? Flashlight => _flashlight = _flashlight.OrNull() ?? _noxelWorld.Get()?.Player?.Object.Get<FlashlightController>();

    public void Init() => _listening.To<PlayerEvent>(_noxelWorld.Require(), PlayerEvent.DIED, _ =>
    {
        // Calls the controller directly, so no click sounds. IsActive also rules out a missing
        // flashlight.
        if (IsActive()) Flashlight!.SwitchOff();
    });

    public void Activate(FlashlightModel model)
    {
        if (FlashlightTakeController is not { } found) return;
        // Must precede SwitchOn, whose event carries the model that is stored here.
        Flashlight!.Activate(model);
        found.Activated = false;
        // The light shows the player what he has found.
        SwitchOn();
        _noxelWorld.Require().Dispatch(new FlashlightEvent(FlashlightEvent.FLASHLIGHT_TAKEN, model));
    }

    public void SwitchOn()
    {
        Flashlight!.SwitchOn();
        Click();
    }

    public void SwitchOff()
    {
        Flashlight!.SwitchOff();
        Click();
    }

    public bool IsActive() => Flashlight is { On: true };

    protected override void OnDestroyed() => _listening.End();

    private void Click() => Flashlight!.Object.Get<SoundExtensionComponent>()?.PlaySound(SwitchSound);
}
