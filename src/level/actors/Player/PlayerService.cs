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

    /// <summary>Degrees a second at which the player turns round to a monster that strikes from behind.</summary>
    private const float StartledTurn = 540;

    /// <summary>Seconds in which the monster drags the player's view out of a hiding place.</summary>
    private const float DragTime = 0.5f;

    /// <summary>Share of the way into a hiding place at which its doors are. Farther in, a dragged player's view would show the back wall from inside.</summary>
    private const float DoorShare = 0.55f;

    /// <summary>Metres a second at which the player is dragged to the monster, and metres from it at which he stops.</summary>
    private const float DragSpeed = 5, ArmLength = 1.2f;
    private const float PlayerLookOnCalendarDuration = 2;
    private const string HurtSound = "Audio/Sound/Hurt";

    /// <summary>Seconds until a dying player lies on the floor.</summary>
    private const float FallTime = 0.44f;

    /// <summary>Where a dying player's head comes to lie, seen from his feet, and the room that it needs, in metres.</summary>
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

    /// <summary>True from the killing blow to the next morning, so that the player doesn't die twice.</summary>
    private bool _dying;

    /// <summary>True while a blow or a death holds the player.</summary>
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

    /// <summary>True while a morning plays and the player isn't on his feet yet.</summary>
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

    /// <summary>Takes control from the player for a scene, or gives it back. The caller keeps the flag, so that calling twice changes nothing.</summary>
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

    /// <summary>Turns body and view towards the target for so many seconds, even if they don't reach it.</summary>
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

    /// <summary>Plays a morning: the day's number, waking up, a look at the calendar. For a player who knows mornings, only the number.</summary>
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

    /// <summary>Plays the short morning with which a saved game is resumed.</summary>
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
        // Only the body turns: a player who looks down at the breaking floor goes on looking down while he falls.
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

    /// <summary>Holds the player while the monster strikes. His death or <see cref="CancelHit"/> releases him.</summary>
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

    /// <summary>Pulls the view out of the hiding place to the body, which stands outside already, and the body to the monster.</summary>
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

    /// <summary>Releases the player when the monster's blow is broken off.</summary>
    public void CancelHit()
    {
        if (_dying) return;
        Carry(ref _holds, false);
        ShowGameInterface(selectionEnabled: true);
    }

    /// <param name="hitPosition">Where the bite came from; null doesn't push the player.</param>
    public IPromise Hit(Vector3? hitPosition) =>
        Promise.All([PlayHitAnimation(claws: false), hitPosition is { } place ? ApplyHitMovement(place) : Promise.Resolved()]);

    /// <param name="claws">Whether to show the marks of the monster's claws.</param>
    public IPromise PlayHitAnimation(bool claws)
    {
        Body.Object.Get<SoundExtensionComponent>()?.PlaySound(HurtSound);
        return Effects.PlayEffect(claws ? NoxelScreenEffect.HIT : NoxelScreenEffect.HURT);
    }

    /// <summary>Pushes the player away. Walls stop him as they do when he walks.</summary>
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

    /// <param name="lockPlayer">True if nothing holds the player for this death yet.</param>
    /// <param name="claws">Whether the monster has killed him.</param>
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

    /// <summary>Shows the day's number on black. Waits until the loading picture can go, or the day would begin behind it.</summary>
    private IPromise ShowDay()
    {
        var loaded = Camera.Ready ? Promise.Resolved() : _timer.WaitUntil(static (_, _) => Camera.Ready);
        return loaded.Then(() => Effects.PlayEffect(NoxelScreenEffect.BLACK_ITERATION_SCREEN));
    }

    /// <summary>Lets the clock strike the day. Called only when the player is awake, since the sound is off until then.</summary>
    private void StrikeDay() => _world.Require().Object.InChildren<DayClock>()?.Strike();

    /// <summary>Takes away what still covers the view, and fades in the house.</summary>
    private void Blink()
    {
        Effects.StopEffect(NoxelScreenEffect.BLACK_ITERATION_SCREEN).Done();
        Effects.StopEffect(NoxelScreenEffect.START_ITERATION).Done();
        Effects.ShowScreenEffectFog();
        Effects.PlayEffect(NoxelScreenEffect.BLINK).Done();
    }

    /// <summary>Fades to black and stays black, even if the fall takes longer.</summary>
    private IPromise FadeToBlack() => Effects.PlayEffect(NoxelScreenEffect.DIE).Then(Effects.ShowScreenEffectFog);

    /// <summary>Moves a dying player who has a wall behind him away from it, so that he doesn't see through it.</summary>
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

    /// <summary>Looks around while the pointer is free. A captured pointer turns the view at once, without waiting for a gesture.</summary>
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

    /// <summary>Ends the turn where it is, and lets the player look around from there.</summary>
    private void EndTurn()
    {
        if (_turned is not { } turned) return;
        (_turn, _turned) = (null, null);
        Body.ApplyCameraRotation();
        Body.ApplyPlayerRotation();
        turned.Resolve();
    }

    /// <summary>A new turn ends the previous one, whose caller would otherwise wait for ever.</summary>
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
