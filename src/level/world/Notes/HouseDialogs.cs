namespace Noxel.Location;

/// <summary>Opens the dialogs in which the player reads a note or enters a code. He can't move until the dialog has gone, for whatever reason.</summary>
public abstract class HouseDialogService : GameEventDispatcher
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<HouseDialogService>();

    private readonly Listening _strike = new();
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    [Inject] private PlayerService _playerService = null!;
    [Inject] protected IoCProvider<NoxelWorld> World = null!;
    private bool _dialogOpened;

    /// <summary>Locks and unlocks the player. The player counts his locks, so only real changes may reach him.</summary>
    public bool DialogOpened
    {
        get => _dialogOpened;
        set
        {
            if (value == _dialogOpened) return;
            _dialogOpened = value;
            // The house may be gone with the player before its dialog is.
            if (_playerService.Player.OrNull() is not null) _playerService.SetMovementAndRotationLocked(value);
        }
    }

    /// <summary>Does nothing while another dialog is open. The new one would wait behind it, and the player wouldn't know why he can't move.</summary>
    protected void Open(Type dialog, object parameter)
    {
        var dialogs = _dialogManager.Require();
        if (dialogs.HasAnyDialog())
        {
            _logger.Debug($"{dialog.Name} stays shut, another dialog is open");
            return;
        }
        // The monster may strike while the dialog is still loading.
        _strike.End();
        _strike.To<HitEvent>(World.Require(), HitEvent.BEFORE_HIT, _ => DialogOpened = false);
        DialogOpened = true;
        dialogs.Show(dialog, parameter);
    }

    protected override void OnUpdate()
    {
        // A dialog that failed to load or was closed by other code hasn't released the player.
        if (_dialogOpened && !_dialogManager.Require().HasAnyDialog()) DialogOpened = false;
    }

    protected override void OnDestroyed() => _strike.End();
}

/// <summary>A dialog that shows something in the house. It closes when the monster strikes.</summary>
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
        // The monster has struck while the dialog was loading.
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
