namespace Noxel.Player;

/// <summary>
/// What the rest of the game asks of the player: to walk and look, to be held and let go, and the scenes of his body,
/// from waking up to death.
/// </summary>
public sealed class PlayerService : SceneComponent, IWorldServiceInitiable
{
    private const float PlayerHitPushDistance = 3;
    private const float PlayerHitPushDuration = 0.5f;
    private const float PlayerLookDownOnObjectDuration = 2;
    private const float PlayerMoveStairsDuration = 2;
    private const float PlayerPrepareHitDuration = 1;

    /// <summary>Degrees a second in which one turns round to what strikes from behind.</summary>
    private const float StartledTurn = 540;

    /// <summary>Seconds in which one is dragged out of a hiding place.</summary>
    private const float DragTime = 0.5f;

    /// <summary>Where the doors are, on the way in. Behind them one would see through the back of the furniture.</summary>
    private const float DoorShare = 0.55f;

    /// <summary>Metres a second, and metres to the monster.</summary>
    private const float DragSpeed = 5, ArmLength = 1.2f;
    private const float PlayerLookOnCalendarDuration = 2;
    private const string HurtSound = "Audio/Sound/Hurt";

    /// <summary>Seconds until a dying player lies.</summary>
    private const float FallTime = 0.44f;

    /// <summary>Where his head comes to lie, seen from his feet, and the room around it.</summary>
    private static readonly Vector3 _fallenHead = new(0.28f, 0.2f, -0.78f);
    private const float HeadRoom = 0.3f;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<PlayerService>();

    private readonly Listening _listening = new();
    private readonly PromiseTimer _timer = new();
    [Inject] private LeftMenuManager _leftMenuManager = null!;
    [Inject] private BottomtMenuManager _bottomtMenuManager = null!;
    [Inject] private RightMenuManager _rightMenuManager = null!;
    [Inject] private CrossChairManager _crossChairManager = null!;
    [Inject] private OverlayManager _overlayManager = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private IGestureService _gestureService = null!;
    [Inject] private IoCProvider<ScreenEffectService> _screenEffectService = null!;
    [Inject] private IoCProvider<ToolService> _toolService = null!;
    [Inject] private CameraEffectService _cameraEffectService = null!;
    [Inject] private FeatureManager _featureManager = null!;
    [Inject] private SessionRepository _sessionRepo = null!;
    [Inject] private Waking _waking = null!;
    private readonly RayHit[] _behind = new RayHit[1];
    private PromiseTimer? _turn;
    private Promise? _turned;

    /// <summary>From the blow that kills to the next morning, so that nobody dies twice.</summary>
    private bool _dying;

    /// <summary>A blow or a death holds the player.</summary>
    private bool _holds;

    public PlayerController? Player => _world.Get()?.Player;

    public bool MovementLocked
    {
        get => Body.IsMovementLocked;
        set
        {
            if (value) Body.LockMovement();
            else Body.UnlockMovement();
        }
    }

    public bool RotationLocked
    {
        get => Body.IsRotationLocked;
        set
        {
            if (value) Body.LockRotation();
            else Body.UnlockRotation();
        }
    }

    /// <summary>A morning has begun, and he isn't on his feet yet.</summary>
    public bool WakesUp => _waking.Lasts;

    public bool AnimationPlaying
    {
        get => Body.AnimationPlaying;
        set => Body.AnimationPlaying = value;
    }

    public bool SelectionEnabled
    {
        get => Player is { SelectionEnabled: true };
        set => Body.SelectionEnabled = value;
    }

    public PlayerMode Mode
    {
        get => Player?.Mode ?? PlayerMode.STAND;
        set
        {
            if (Body.CanChangeMode()) Body.Mode = value;
        }
    }

    private PlayerController Body => Player ?? throw new InvalidOperationException("There is no player in the house");
    private CalendarController? Calendar => _world.Require().GetControllers<CalendarController>().FirstOrDefault();
    private ScreenEffectService Effects => _screenEffectService.Require();

    public void Init()
    {
        var world = _world.Require();
        _listening.To<HitEvent>(world, HitEvent.CRITICAL_HIT, _ => CriticalHit(lockPlayer: false, claws: true));
        _listening.To<HitEvent>(world, HitEvent.HIT, OnHit);
        _listening.To<TrapEvent>(world, TrapEvent.TRAP_CRITICAL_HIT, _ => CriticalHit(lockPlayer: true));
        _listening.To<DarkPlaceEvent>(world, DarkPlaceEvent.ENTERED_DARK_PLACE, _ => Body.Lighting = false);
        _listening.To<DarkPlaceEvent>(world, DarkPlaceEvent.RELEASED_DARK_PLACE, _ => Body.Lighting = true);
        GestureHost.Blocking.Add(typeof(Joystick));
        _gestureService.AddPanHandler(OnPan);
    }

    public void Move(Vector3 way) => Player?.Move(way);

    public void Rotate(Vector3 turn) => Player?.Rotate(turn);

    public bool IsPlayerAlive() => Player is { Dead: false, Hitted: false };

    public bool IsAlignedToPosition(Vector3 point) => Body.IsAlignedToPosition(point);

    public bool HasBarrierAbovePlayer() => Body.HasBarrierAbovePlayer();

    public void ResetCamera() => Body.ResetCamera();

    public IPromise TeleportPlayer(Position position)
    {
        Body.TeleportPlayer(position);
        return Promise.Resolved();
    }

    public void SetMovementAndRotationLocked(bool locked) => (MovementLocked, RotationLocked) = (locked, locked);

    /// <summary>Takes the player out of his own hands for a scene, or gives him back. Whoever carries him keeps note of it, so that twice counts once.</summary>
    public void Carry(ref bool carries, bool on)
    {
        if (carries == on) return;
        if (on) _world.Require().Dispatch(new PlayerEvent(PlayerEvent.CARRIED));
        carries = AnimationPlaying = on;
        SetMovementAndRotationLocked(on);
    }

    public void HideGameInterface()
    {
        SelectionEnabled = false;
        _leftMenuManager.LeftPanelEnabled = false;
        _rightMenuManager.ButtonsEnabled = false;
        _bottomtMenuManager.Enabled = false;
        _crossChairManager.CrossChairEnabled = false;
    }

    public void ShowGameInterface(bool selectionEnabled)
    {
        _crossChairManager.CrossChairEnabled = true;
        _rightMenuManager.ButtonsEnabled = true;
        _leftMenuManager.LeftPanelEnabled = true;
        _bottomtMenuManager.Enabled = true;
        SelectionEnabled = selectionEnabled;
    }

    /// <summary>Turns body and view to the target for so long, however far it comes.</summary>
    public IPromise Rotate(float duration, SceneObject target) => Turn(
        (elapsed, delta) =>
        {
            Body.SmoothRotateToObject(target, delta);
            return elapsed >= duration;
        });

    public IPromise RotateUntilAligned(SceneObject target, float speed) => Turn(
        (_, delta) =>
        {
            Body.SmoothRotateToObject(target, speed * delta);
            return IsAlignedToPosition(target.Transform.Position);
        });

    /// <summary>A morning: the day's number, waking up, a look at the calendar. Who knows mornings is on his feet after the number.</summary>
    public IPromise PlayStartAnimation()
    {
        Effects.ShowScreenEffectFog();
        HideGameInterface();
        var awake = false;
        return (_sessionRepo.Require().KnowsMornings ? _waking.Play(ShowDay) : _waking.Play(ShowDay, StandUpAnimation, LookAround)).Then(() =>
        {
            if (!awake)
            {
                Blink();
                StrikeDay();
                if (Calendar is { } calendar) Body.LookAtOnObject(calendar.Object);
            }
            EndTurn();
            ResetPlayerParameters();
        });

        IPromise LookAround()
        {
            awake = true;
            StrikeDay();
            return LockAtCalender();
        }
    }

    public IPromise StandUpAnimation()
    {
        Effects.ShowScreenEffectFog();
        return Promise.All([Effects.PlayEffect(NoxelScreenEffect.START_ITERATION), Body.PlayWakeUpAnimation()]);
    }

    public IPromise LockAtCalender() => Calendar is { } calendar ? Rotate(PlayerLookOnCalendarDuration, calendar.Object) : Promise.Resolved();

    public void ResetPlayerParameters()
    {
        Body.ReleaseWakeUpAnimation().Done();
        ShowGameInterface(selectionEnabled: true);
    }

    /// <summary>The way back into a saved game.</summary>
    public IPromise PlaySnapshotAnimation()
    {
        Effects.ShowScreenEffectFog();
        _overlayManager.HideLoadingOverlay(true);
        var (selection, awake) = (SelectionEnabled, false);
        HideGameInterface();
        return _waking.Play(ShowDay, OpenEyes, Awake).Then(() =>
        {
            if (!awake) Blink();
            ShowGameInterface(selection);
        });

        IPromise OpenEyes()
        {
            Effects.ShowScreenEffectFog();
            return Effects.PlayEffect(NoxelScreenEffect.START_ITERATION);
        }

        IPromise Awake()
        {
            awake = true;
            return Promise.Resolved();
        }
    }

    public IPromise ClimbUp(SceneObject topInteractTarget, SceneObject topExitTarget)
    {
        Body.LookAtOnObject(topInteractTarget);
        HideGameInterface();
        return _cameraEffectService.PlayClimbUpCameraAnimation(topInteractTarget.Transform.Position, PlayerMoveStairsDuration)
            .Then(() =>
            {
                ShowGameInterface(selectionEnabled: true);
                Body.WarpToPoint(topExitTarget);
            });
    }

    public IPromise ComeDown(SceneObject topInteractTarget, SceneObject bottomEntryTarget)
    {
        Body.LookAtOnObject(topInteractTarget);
        HideGameInterface();
        PreparePlayComeDownAnimation();
        return _cameraEffectService.PlayLookBackCameraAnimation(topInteractTarget.Transform.Position, PlayerMoveStairsDuration)
            .Then(() => _cameraEffectService.PlayComeDownCameraAnimation(bottomEntryTarget.Transform.Position, PlayerMoveStairsDuration))
            .Then(() =>
            {
                ShowGameInterface(selectionEnabled: true);
                Body.WarpToPoint(bottomEntryTarget);
                Body.LookAtOnObject(topInteractTarget);
            });
    }

    public void PreparePlayComeDownAnimation() => SelectionEnabled = true;

    public IPromise FallDown(Vector3 point) => Promise.All(
    [
        FadeToBlack(),
        _cameraEffectService.PlayFallDownCameraAnimation(point, PlayerMoveStairsDuration),
    ]);

    public IPromise JumpOff(SceneObject dropTarget)
    {
        // Who looks down at the breaking floor falls looking down.
        Body.LookAt(dropTarget);
        return _cameraEffectService.PlayJumpOffCameraAnimation(dropTarget.Transform.Position, PlayerMoveStairsDuration)
            .Then(() =>
            {
                Body.WarpToPoint(dropTarget);
                return PlayHitAnimation(claws: false);
            });
    }

    public IPromise PlayLookDownOnObjectAnimation(SceneObject target, bool locked)
    {
        Body.LookAtOnObject(target);
        if (locked) SetMovementAndRotationLocked(true);
        return _cameraEffectService.PlayLookDownOnObjectAnimation(PlayerLookDownOnObjectDuration).Then(() =>
        {
            Body.ApplyCameraRotation();
            if (locked) SetMovementAndRotationLocked(false);
        });
    }

    /// <summary>The monster strikes now. What is locked here is given back by the death, or by <see cref="CancelHit"/>.</summary>
    public IPromise PrepareHit(SceneObject monsterHead)
    {
        Carry(ref _holds, true);
        HideGameInterface();
        Body.PrepareHit();
        return Turn((elapsed, delta) =>
        {
            Body.TurnTo(monsterHead, StartledTurn * delta);
            return elapsed >= PlayerPrepareHitDuration;
        });
    }

    /// <summary>The view is torn out of the hiding place, to where the body stands by now, and the body towards the monster.</summary>
    public void DragOut(Vector3 eyesInside)
    {
        var monster = _world.Require().Monster.Transform;
        Body.PlaceEyes(eyesInside, DoorShare);
        _timer.WaitUntil((elapsed, delta) =>
        {
            var (share, way) = (MathF.Min(elapsed / DragTime, 1), (monster.Position - Body.Transform.Position) with { Y = 0 });
            if (way.Length() > ArmLength) Body.Transform.Position += Vector3.Normalize(way) * DragSpeed * delta;
            Body.PlaceEyes(eyesInside, DoorShare * (1 - share * share));
            return share >= 1;
        }).Done();
    }

    /// <summary>The blow never came.</summary>
    public void CancelHit()
    {
        if (_dying) return;
        Carry(ref _holds, false);
        ShowGameInterface(selectionEnabled: true);
    }

    /// <param name="hitPosition">Where the bite came from; none doesn't push.</param>
    public IPromise Hit(Vector3? hitPosition) =>
        Promise.All([PlayHitAnimation(claws: false), hitPosition is { } place ? ApplyHitMovement(place) : Promise.Resolved()]);

    /// <param name="claws">Only the monster leaves their marks.</param>
    public IPromise PlayHitAnimation(bool claws)
    {
        Body.Object.Get<SoundExtensionComponent>()?.PlaySound(HurtSound);
        return Effects.PlayEffect(claws ? NoxelScreenEffect.HIT : NoxelScreenEffect.HURT);
    }

    /// <summary>Pushes the player away. The walls hold him as they always do.</summary>
    public IPromise ApplyHitMovement(Vector3 hitPosition)
    {
        var body = Body.Transform;
        var way = Vector3.Normalize(body.Position - hitPosition) with { Y = 0 };
        var end = body.Position + way * PlayerHitPushDistance;
        return _timer.WaitUntil((elapsed, delta) =>
        {
            body.Position = Angles.Lerp(body.Position, end with { Y = body.Position.Y }, delta * PlayerHitPushDuration);
            return elapsed >= PlayerHitPushDuration;
        });
    }

    /// <param name="lockPlayer">Nobody has locked the player for this death yet.</param>
    /// <param name="claws">It was the monster.</param>
    public void CriticalHit(bool lockPlayer, bool claws = false)
    {
        if (_dying) return;
        _dying = true;
        _waking.Forget();
        _world.Require().Dispatch(new PlayerEvent(PlayerEvent.STRUCK_DOWN));
        if (lockPlayer) Carry(ref _holds, true);
        HideGameInterface();
        if (_featureManager.Check(GameFeature.DROP_ITEMS_AFTER_DIE)) _toolService.Require().Drop(takeNext: false);
        PlayHitAnimation(claws)
            .Then(() =>
            {
                Body.Hitted = true;
                return PlayDieScreenEffect();
            })
            .Then(() =>
            {
                Body.Die();
                // The next morning may begin at any time from here on, and takes locks of its own.
                Body.ReleaseDeathAnimation().Done();
                Carry(ref _holds, false);
            })
            .Done();
    }

    public IPromise PlayDieScreenEffect()
    {
        FallAwayFromWalls();
        return Promise.All([FadeToBlack(), Body.PlayDeathAnimation()]);
    }

    /// <summary>Called when the body stands at its place in the morning.</summary>
    public void Revive()
    {
        _dying = false;
        Carry(ref _holds, false);
    }

    protected override void OnUpdate()
    {
        _timer.Tick(Clock.Delta);
        _turn?.Tick(Clock.Delta);
    }

    protected override void OnDestroyed()
    {
        _listening.End();
        _gestureService.RemovePanHandler(OnPan);
    }

    /// <summary>Its number on black. Not before the loading picture can go, or the day would begin behind it.</summary>
    private IPromise ShowDay()
    {
        var loaded = Camera.Ready ? Promise.Resolved() : _timer.WaitUntil(static (_, _) => Camera.Ready);
        return loaded.Then(() => Effects.PlayEffect(NoxelScreenEffect.BLACK_ITERATION_SCREEN));
    }

    /// <summary>Not before one is awake: until then nothing is heard.</summary>
    private void StrikeDay() => _world.Require().Object.InChildren<DayClock>()?.Strike();

    /// <summary>From whatever still covers the eyes to the house.</summary>
    private void Blink()
    {
        Effects.StopEffect(NoxelScreenEffect.BLACK_ITERATION_SCREEN).Done();
        Effects.StopEffect(NoxelScreenEffect.START_ITERATION).Done();
        Effects.ShowScreenEffectFog();
        Effects.PlayEffect(NoxelScreenEffect.BLINK).Done();
    }

    /// <summary>It stays black, also when the fall takes longer.</summary>
    private IPromise FadeToBlack() => Effects.PlayEffect(NoxelScreenEffect.DIE).Then(Effects.ShowScreenEffectFog);

    /// <summary>Who is struck down with his back to a wall must not see through it.</summary>
    private void FallAwayFromWalls()
    {
        var body = Body.Transform;
        var feet = body.Position + new Vector3(0, _fallenHead.Y, 0);
        var way = body.ToWorld(_fallenHead) - feet;
        var needed = way.Length() + HeadRoom;
        if (Physics.Ray(feet, Vector3.Normalize(way), needed, _behind) == 0) return;
        var step = Vector3.Normalize(way) * (_behind[0].Distance - needed) / FallTime;
        _timer.WaitUntil((elapsed, delta) =>
        {
            body.Position += step * delta;
            return elapsed >= FallTime;
        }).Done();
    }

    private void OnHit(HitEvent evt) => Hit(evt.Target?.Transform.Position).Done();

    /// <summary>Of a free pointer. A held one looks around at once, without waiting for a gesture.</summary>
    private void OnPan(Pan pan)
    {
        if (Pointer.Captured) return;
        if (_world.Get().OrNull() is null)
        {
            _logger.Debug($"World is null. GameObject is {Object}");
            return;
        }
        Rotate(new Vector3(pan.Translation, 0));
    }

    /// <summary>The view stays where it has come to.</summary>
    private void EndTurn()
    {
        if (_turned is not { } turned) return;
        (_turn, _turned) = (null, null);
        Body.ApplyCameraRotation();
        Body.ApplyPlayerRotation();
        turned.Resolve();
    }

    /// <summary>A new turn ends the one before, so that nobody waits for it for ever.</summary>
    private IPromise Turn(Func<float, float, bool> isDone)
    {
        var before = _turned;
        var turned = _turned = new Promise();
        var timer = _turn = new PromiseTimer();
        before?.Resolve();
        timer.WaitUntil(isDone).Done(() =>
        {
            if (_turn == timer) EndTurn();
        });
        return turned;
    }
}
