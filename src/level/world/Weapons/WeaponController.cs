/*
 * Takes a weapon from loading to the end of a shot. OnStarted fetches the bullet template;
 * WeaponService asks CanShoot and calls Shoot, which starts the animation and returns a promise.
 * The animation calls OnShot, which spends a round and launches the bullet, and then OnEndShoot,
 * which resolves the promise. Until then _shot blocks a further shot.
 */
namespace Noxel.Location;

/// <summary>A tool that shoots.</summary>
public sealed class WeaponController : DefaultToolObjectController
{
    private const string Charge = "Charge";
    private const string ShootTrigger = "Shoot";

    /// <summary>
    /// Each weapon type needs an entry, since OnStarted looks its path up without a fallback and
    /// throws if it is missing.
    /// </summary>
    private static readonly Dictionary<WeaponType, string> _ammo = new()
    {
        [WeaponType.SLINGSHOT] = "World/Bullet/pfBulletRock@embeded",
        [WeaponType.STUN_GUN] = "World/Bullet/pfBullet@embeded",
    };

    [Inject] private ResourceService _resourceService = null!;
    [Inject] private LocationObjectCreateService _createService = null!;
    [Inject] private IoCProvider<NoxelWorld> _noxelWorld = null!;
    private Template? _bullet;
    private Promise? _shot;
    private int _maxAmmoSize;
    private int _currentAmmoCount;

    public WeaponType WeaponType { get; private set; }

    /// <summary>
    /// Needs a world with a player in it; otherwise this throws.
    /// </summary>
    public Camera Camera => _noxelWorld.Require().Player!.MainCamera;

    /// <summary>Where bullets start.</summary>
    public Vector3 CameraCenterPosition => Camera.ToWorld(new Vector3(Display.Width / 2f, Display.Height / 2f, Camera.Near + 1));

    public int CurrentAmmoCount
    {
        get => _currentAmmoCount;
        set
        {
            _currentAmmoCount = value;
            // Only switches the charge on. Shoot switches it off, so after the last round it stays
            // off, while going from 3 rounds to 2 switches it on again.
            if (value > 0) Animator.SetBool(Charge, true);
        }
    }

    private Animator Animator => Object.RequireComponent<Animator>();

    public override void Init(ToolModel model)
    {
        base.Init(model);
        var weapon = (WeaponModel)model;
        (WeaponType, _maxAmmoSize) = (weapon.WeaponType, weapon.MaxAmmoSize);
    }

    /// <summary>
    /// With a maximum of 1, an empty weapon can be loaded and one with a single round can't.
    /// </summary>
    public bool CanReload() => _currentAmmoCount < _maxAmmoSize;

    /// <summary>Loads the weapon. The hand goes down with it and comes up again.</summary>
    public void Reload()
    {
        CurrentAmmoCount++;
        // A weapon without a pose is loaded all the same, just without movement and sound.
        if (Object.Get<HandPose>() is not { } pose) return;
        pose.Hold();
        pose.OnTouch();
    }

    /// <summary>The weapon can't shoot again before the last shot has ended.</summary>
    public bool CanShoot() => _currentAmmoCount > 0 && _shot == null && _bullet != null;

    /// <summary>
    /// Checks nothing itself, so ask CanShoot first. A second call during a shot would replace
    /// _shot, and the first promise would never be resolved.
    /// </summary>
    public IPromise Shoot()
    {
        Animator.SetBool(Charge, false);
        Animator.SetTrigger(ShootTrigger);
        return _shot = new Promise();
    }

    /// <summary>Called by the animation when the bullet leaves.</summary>
    public void OnShot()
    {
        // The round is spent when the bullet leaves, not when Shoot is called.
        CurrentAmmoCount--;
        Object.Get<HandPose>()?.Kick();
        InitBullet();
        Dispatch(new WorldObjectEvent(WorldObjectEvent.CHANGED, Object));
    }

    /// <summary>Called by the animation at its end.</summary>
    public void OnEndShoot()
    {
        var shot = _shot;
        // Cleared before the promise is resolved, so code that waits for it already finds the
        // weapon free to shoot.
        _shot = null;
        shot?.Resolve();
    }

    public void InitBullet()
    {
        if (_bullet is not { } template) return;
        var bullet = template.Create(_noxelWorld.Require().InteractGameObjectsContainer.Transform);
        bullet.Name = template.Name;
        // In the middle of the screen, one unit beyond the camera's near plane: 0.3 gives a depth
        // of 1.3.
        bullet.Transform.Position = CameraCenterPosition;
        // Must come before the next line, which needs the bullet's controller. SetDirection also
        // starts the bullet's lifetime.
        _createService.CreateController(bullet.RequireComponent<PrefabModel>());
        bullet.RequireComponent<BulletController>().SetDirection(Camera.Transform.Forward);
    }

    /// <summary>
    /// Init must have run by now, since WeaponType chooses the path. Until the load ends, _bullet
    /// is null and CanShoot is false.
    /// </summary>
    protected override void OnStarted() => _resourceService.LoadPrefab(_ammo[WeaponType]).Done(template =>
    {
        _bullet = template;
        // The weapon can't shoot without its bullet. Only now can the menu offer it.
        if (Alive) Dispatch(new WorldObjectEvent(WorldObjectEvent.CHANGED, Object));
    });
}

/// <summary>Shoots with the weapon in the player's hand.</summary>
public sealed class WeaponService : SceneComponent
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<WeaponService>();

    [Inject] private ToolService _toolService = null!;

    public WeaponController? GetWeapon() => _toolService.Tool as WeaponController;

    public bool CanShoot() => GetWeapon() is { } weapon && weapon.CanShoot();

    public void Shoot()
    {
        if (GetWeapon() is not { } weapon) return;
        // Only the warning belongs to the empty weapon; the check below is what stops the shot.
        if (weapon.CurrentAmmoCount <= 0) _logger.Warn("Unable to fire a weapon, the number of ammo in a weapon is 0");
        if (!weapon.CanShoot()) return;
        weapon.Shoot().Done(() =>
        {
            // Runs at the end of the animation, by which time the weapon may be gone, hence the
            // check of Alive.
            if (weapon is { Alive: true, DestroyAfterUse: true }) _toolService.DestroyTool(weapon);
        });
    }
}
