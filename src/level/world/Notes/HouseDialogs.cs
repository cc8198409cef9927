namespace Noxel.Location;

/// <summary>Opens what the player reads or types on, and holds him until it is gone, however it goes.</summary>
public abstract class HouseDialogService : GameEventDispatcher
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<HouseDialogService>();

    private readonly Listening _strike = new();
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    [Inject] private PlayerService _playerService = null!;
    [Inject] protected IoCProvider<NoxelWorld> World = null!;
    private bool _dialogOpened;

    /// <summary>Each change takes or gives back one lock of the player's steps and one of his eyes.</summary>
    public bool DialogOpened
    {
        get => _dialogOpened;
        set
        {
            if (value == _dialogOpened) return;
            _dialogOpened = value;
            _playerService.SetMovementAndRotationLocked(value);
        }
    }

    /// <summary>Not behind another dialog: nobody would know what holds the player.</summary>
    protected void Open(Type dialog, object parameter)
    {
        var dialogs = _dialogManager.Require();
        if (dialogs.HasAnyDialog())
        {
            _logger.Debug($"{dialog.Name} stays shut, another dialog is open");
            return;
        }
        // The monster may strike before the dialog is there.
        _strike.End();
        _strike.To<HitEvent>(World.Require(), HitEvent.BEFORE_HIT, _ => DialogOpened = false);
        DialogOpened = true;
        dialogs.Show(dialog, parameter);
    }

    protected override void OnUpdate()
    {
        // One that could not load, or was closed by others, tells nobody.
        if (_dialogOpened && !_dialogManager.Require().HasAnyDialog()) DialogOpened = false;
    }

    protected override void OnDestroyed() => _strike.End();
}

/// <summary>A dialog of the house. It goes when the monster strikes.</summary>
public abstract class HouseDialog : SceneComponent
{
    protected const string FOG = "UI/Dialog/Fog/pfShadowFog@embeded";

    private readonly Listening _listening = new();
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;

    protected abstract HouseDialogService Service { get; }

    protected override void OnStarted()
    {
        _listening.To<HitEvent>(_world.Require(), HitEvent.BEFORE_HIT, _ => HideDialog());
        // The monster was faster than the dialog.
        if (!Service.DialogOpened) HideDialog();
    }

    protected void HideDialog()
    {
        if (!Alive) return;
        Service.DialogOpened = false;
        _dialogManager.Require().Hide(this);
    }

    protected override void OnDestroyed() => _listening.End();
}
