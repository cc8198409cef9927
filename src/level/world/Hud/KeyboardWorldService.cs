namespace Noxel.Location;

/// <summary>
/// Keys and mouse of the level. They work while nothing needs the pointer. The game then captures it, and moving the mouse turns the player's head.
/// </summary>
public sealed class KeyboardWorldService : SceneComponent, IWorldServiceInitiable
{
    private const float Threshold = 0.01f;

    [Inject] private PlayerService _playerService = null!;
    [Inject] private MenuItemFactory _menuItemFactory = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    [Inject] private OverlayManager _overlayManager = null!;
    [Inject] private PauseService _pauseService = null!;
    [Inject] private TrapService _trapService = null!;
    [Inject] private WeaponService _weaponService = null!;
    [Inject] private LeftMenuManager _leftMenuManager = null!;
    private List<Key> _availableKeyCodes = [];
    private bool _enabled;

    /// <summary>False while the game is paused, a dialog is open or the player types.</summary>
    private bool CanAct => _enabled && _world.Get().OrNull() is { Object.Active: true } && Clock.TimeScale > 0
        && !_dialogManager.Require().HasAnyDialog() && !_dialogManager.Require().Loading && !_overlayManager.HasLock() && !Keys.Taken;

    public void Init()
    {
        _enabled = true;
        _availableKeyCodes = [.. _menuItemFactory.CollectAvailableKeyboardKeyCodes(), PlayerKeys.Crouch, .. PlayerKeys.Pockets, PlayerKeys.Boosts];
    }

    protected override void OnPhysicsStep()
    {
        if (!_enabled) return;
        var (x, y) = (Keys.Axis("Horizontal"), Keys.Axis("Vertical"));
        // Walking diagonally must not be faster.
        var way = new Vector3(x, y, 0) / MathF.Max(1, MathF.Sqrt(x * x + y * y));
        if (MathF.Abs(x) > Threshold || MathF.Abs(y) > Threshold) _playerService.Move(way);
    }

    protected override void OnUpdate()
    {
        var acts = CanAct;
        Pointer.Captured = acts && !Keys.IsDown(PlayerKeys.FreePointer);
        if (!acts) return;
        if (Pointer.Captured && Pointer.Delta != Vector2.Zero) _playerService.Rotate(new Vector3(Pointer.Delta, 0));
        foreach (var key in _availableKeyCodes)
            if (WentDown(key))
                Press(key);
        if (Keys.WentDown(PlayerKeys.Pause) && _leftMenuManager.LeftPanelEnabled) _pauseService.PauseGame();
    }

    protected override void OnDestroyed()
    {
        Pointer.Captured = false;
    }

    private static bool WentDown(Key key) => Keys.WentDown(key) || (key == PlayerKeys.Lamp && Keys.WentDown(PlayerKeys.LampToo))
        || (key == PlayerKeys.Work && Pointer.Captured && Keys.WentDown(Key.MouseLeft));

    private void Press(Key key)
    {
        // In a trap, the keys for using things free the player. If his weapon is loaded, its key still shoots.
        if (_trapService.CurrentTrapController != null && (key == PlayerKeys.Use || key == PlayerKeys.Work && !_weaponService.CanShoot())) _trapService.UnlockTrap();
        else _world.Require().Dispatch(new KeyboardWorldEvent(KeyboardWorldEvent.KEY_PRESSED, key));
    }
}
