/*
 * Holds the player's state and decides which requests his body obeys, while companion components
 * on the same object do the moving, bobbing, lighting and animating. Init builds these companions
 * and must run before anything else, and it announces INITED at its end. Spawn then readies the
 * body for a day, Move and Rotate take the input, and Die ends the day until the next Spawn.
 * Movement locks, rotation locks and playing scenes are counted separately, and a change of Mode
 * is spread to height, knees, speed and obstacles by ApplyMode.
 */
namespace Noxel.Player;

/// <summary>
/// The player's body. Locks are counted: each lock needs an unlock of its own. A locked, dead or busy body silently ignores
/// requests.
/// </summary>
public sealed class PlayerController : WorldObjectController<PlayerModel>, ILocked, IDieable, ISpawnObject
{
    private const float FootStepCooldown = 0.2f;
    private const int ToolInHand = 1 << (int)WorldLayers.TOOL_IN_HAND;
    private const float MaxAngleDeviation = 1;
    private const string MainCameraName = "MainCamera";

    /// <summary>
    /// Reused for the headroom ray. One place is enough, since only the number of hits is read and
    /// not what was hit.
    /// </summary>
    private readonly RayHit[] _hits = new RayHit[1];
    [InjectComponent] private NavAgent _navMeshAgent = null!;
    [InjectComponent(LookupContext.CHILDREN)] private KneesController _knees = null!;
    [Inject] private ToolService _toolService = null!;
    [Inject] private FeatureManager _featureManager = null!;
    [Inject] private PlayerObstacleService _playerObstacleService = null!;
    [Inject] private SafePlaceWorldService _safePlaceWorldService = null!;
    private PlayerMoveController _move = null!;
    private HeadBobController? _headBob;
    private HandBobController? _handBob;
    private PlayerLightController _light = null!;
    private FlashlightController _flashlight = null!;
    private PlayerAnimationController _animation = null!;
    private PostLayer? _postProcessLayer;
    private PostVolume? _postProcessVolume;
    private SceneObject? _mainCameraContainer;
    private int _movementLockCount;
    private int _animationsPlaying;
    private float _lastFootStepTime;
    private PlayerMode _mode;

    /// <summary>The player's eyes.</summary>
    public SceneObject MainCameraContainer => _mainCameraContainer ??= Object.GetChildByPattern(MainCameraName, includeNotActive: true)
        ?? throw new NullReferenceException($"The player has no {MainCameraName}");
    public Camera MainCamera { get; private set; } = null!;
    public NavigationArrowController NavigationController { get; private set; } = null!;
    public Position Position => new(Transform);

    public int MovementLockCount
    {
        get => _movementLockCount;
        set
        {
            _movementLockCount = value;
            // Sent on each change, not just on the first lock and the last unlock: going from 2 to
            // 1 sends LOCKED again, and from 1 to 0 sends UNLOCKED.
            Dispatch(new PlayerEvent(value > 0 ? PlayerEvent.LOCKED : PlayerEvent.UNLOCKED));
        }
    }

    /// <summary>
    /// Unlike the movement count, this one changes without an event.
    /// </summary>
    public int RotationLockCount { get; set; }
    public bool IsMovementLocked => _movementLockCount != 0;
    public bool IsRotationLocked => RotationLockCount != 0;

    /// <summary>Whether traps may catch the player.</summary>
    public bool AvailableLocking { get; set; }
    public bool CanBeLocked => AvailableLocking;
    public bool SelectionEnabled { get; set; }
    public bool HiddenInSafePlace { get; set; }
    public bool Dead { get; private set; }

    /// <summary>The killing blow has landed.</summary>
    public bool Hitted { get; set; }

    /// <summary>True while a scene plays that the monster must not disturb. Scenes are counted: the code that sets this has to reset it.</summary>
    public bool AnimationPlaying
    {
        get => _animationsPlaying > 0;
        // Setting true twice needs false twice. A false too many leaves the count at 0, so the
        // next scene still counts as playing.
        set => _animationsPlaying = Math.Max(0, _animationsPlaying + (value ? 1 : -1));
    }

    public PlayerMode Mode
    {
        get => _mode;
        set
        {
            // ApplyMode bends the knees by a difference, so running it twice for the same mode
            // would move them twice.
            if (_mode == value) return;
            _mode = value;
            ApplyMode();
        }
    }

    public float CurrentNoizeLevel => _mode == PlayerMode.SIT ? Model.CrouchNoizeLevel : Model.DefaultNoizeLevel;
    public float DefaultHeight => Model.DefaultHeight;
    public float CrouchHeight => Model.CrouchHeight;

    public Vector3 CameraLocalPosition
    {
        get => _move.CameraLocalPosition;
        set => _move.CameraLocalPosition = value;
    }

    public Quaternion CameraLocalRotation
    {
        get => _move.CameraLocalRotation;
        set => _move.CameraLocalRotation = value;
    }

    /// <summary>The faint light around the player, with or without a flashlight. Switched off, it fades step by step.</summary>
    public bool Lighting
    {
        get => _light.Lighting;
        set => _light.Lighting = value;
    }

    public bool PostProcessEnabled
    {
        // True only if both the layer and the volume exist and are on. The setter skips whichever
        // is missing, so a camera without them stays false.
        get => _postProcessLayer is { Enabled: true } && _postProcessVolume is { Enabled: true };
        set
        {
            if (_postProcessLayer is { } layer) layer.Enabled = value;
            if (_postProcessVolume is { } volume) volume.Enabled = value;
        }
    }

    /// <summary>False in a hiding place, where the hand would stick out through the doors.</summary>
    private bool SeesHand
    {
        // Changes the one bit of the hand's layer and leaves the other layers of the camera as
        // they are.
        set => MainCamera.LayerMask = value ? MainCamera.LayerMask | ToolInHand : MainCamera.LayerMask & ~ToolInHand;
    }

    /// <summary>
    /// False with empty hands.
    /// </summary>
    private bool ToolIsBusy => _toolService.Tool is { ToolUsed: true };

    public override void Init(PlayerModel model)
    {
        base.Init(model);
        // Fills the NavAgent and the knees, which SetHeight and ApplyMode use. It has to come
        // before the first SetHeight below.
        this.InjectComponents();
        MainCamera = MainCameraContainer.RequireComponent<Camera>();
        (_postProcessLayer, _postProcessVolume) = (MainCameraContainer.Get<PostLayer>(), MainCameraContainer.Get<PostVolume>());
        // Off until an effect is applied. This must happen before INITED is sent, because a
        // listener may switch it on.
        PostProcessEnabled = false;
        SetHeight(model.DefaultHeight);
        _move = Companion<PlayerMoveController>();
        _move.Init(model);
        // A model without head bob leaves the field null, and later uses check for that. The hand
        // bob below works the same way.
        if (model.HeadBobModel.HeadBobNeeded)
        {
            _headBob = Companion<HeadBobController>();
            _headBob.Init(model.HeadBobModel, MainCameraContainer.Transform);
        }
        if (model.HandBobModel.HandBobNeeded)
        {
            _handBob = Companion<HandBobController>();
            _handBob.Init(model);
        }
        _toolService.Init(Child("ToolContainer"), Child("ToolDropPlace"));
        NavigationController = Companion<NavigationArrowController>();
        // The arrow reads this camera in its updates, so it is set as soon as the companion
        // exists.
        NavigationController.Camera = MainCamera;
        Companion<PlayerSelectController>().Init(MainCamera, model.VisibilityDistance);
        _flashlight = Companion<FlashlightController>();
        _animation = Companion<PlayerAnimationController>();
        _light = Companion<PlayerLightController>();
        _light.Init(model);
        // Comes last, since listeners take the player's camera and apply effects at once. Sent
        // earlier, they would meet a body without its companions.
        Dispatch(new PlayerEvent(PlayerEvent.INITED));
    }

    /// <summary>Puts the player there for a new day. His locks stay: the code that took them gives them back.</summary>
    public void Spawn(Position position)
    {
        // A player who died in a hiding place must not wake up in it.
        if (HiddenInSafePlace) _safePlaceWorldService.Exit();
        // Not TeleportPlayer, which would refuse here: the player may still be dead or locked.
        SetPosition(position);
        ResetCamera();
        _light.ApplyInitLightState();
        // Does nothing if he was standing already; otherwise it also restores height, speed and
        // step sounds.
        Mode = PlayerMode.STAND;
        Dead = false;
        Hitted = false;
        SelectionEnabled = true;
        AvailableLocking = true;
        // Holds back the first footstep event until the cooldown has passed in the new day.
        _lastFootStepTime = Clock.Time;
    }

    public void Die()
    {
        // The tools are dropped before DIED goes out, so its listeners run after the drop.
        if (_featureManager.Check(GameFeature.DROP_ITEMS_AFTER_DIE)) _toolService.DropAll();
        Dead = true;
        Dispatch(new PlayerEvent(PlayerEvent.DIED));
    }

    /// <summary>
    /// Drops only through Drop, and doesn't set Dead: the death itself is a separate call to Die.
    /// </summary>
    public void CriticalHit()
    {
        _toolService.Drop();
        Dispatch(new HitEvent(HitEvent.CRITICAL_HIT));
    }

    public void LockMovement() => MovementLockCount++;

    public void UnlockMovement() => MovementLockCount--;

    public void LockRotation() => RotationLockCount++;

    public void UnlockRotation() => RotationLockCount--;

    /// <summary>Moves the player as far as he walks in one physics step.</summary>
    /// <param name="input">Sideways and forward.</param>
    public void Move(Vector3 input)
    {
        if (IsMovementLocked || Dead || ToolIsBusy || Angles.IsZero(input)) return;
        // Has to come before the bobbing, which reads the speed of this step.
        _move.Move(input);
        // Crouching disables the head bob, but the hand bob goes on in both modes.
        if (_headBob is { Enabled: true }) _headBob.ApplyHeadBobCameraTransform(_move.MoveSpeed);
        _handBob?.ApplyHandBobTransform(_move.MoveSpeed);
        _light.UpdateLightPlayer();
        // Limits only the event, not the movement. After a step at 10 seconds, a move at 10.1 is
        // silent to listeners and one at 10.3 is reported with the noise level of the current
        // mode.
        if (Clock.Time <= _lastFootStepTime + FootStepCooldown) return;
        _lastFootStepTime = Clock.Time;
        Dispatch(new PlayerFootstepsEvent(PlayerFootstepsEvent.SOUNDED, CurrentNoizeLevel));
    }

    /// <param name="input">Pixels to the right and up.</param>
    public void Rotate(Vector3 input)
    {
        // Movement locks don't matter here, so a player in a hiding place can still look around
        // unless his rotation is locked too.
        if (!Dead && !IsRotationLocked && !ToolIsBusy) _move.Rotate(input);
    }

    public void TeleportPlayer(Position position)
    {
        // The guarded way to move him. SetPosition below does the same without asking about locks
        // or death.
        if (!IsMovementLocked && !Dead) SetPosition(position);
    }

    public void SetPosition(Position position) => _move.SetPosition(position);

    public void SetRotation(float x, float y, float z) => _move.SetRotation(new Vector3(x, y, z));

    public void LookAt(SceneObject target)
    {
        var way = target.Transform.Position - Transform.Position;
        // A target straight above or below gives no direction to turn to, so the body stays as it
        // is. Otherwise only the turn about the vertical axis is used, which keeps the body
        // upright.
        if (!Angles.IsZero(way with { Y = 0 })) SetRotation(0, Angles.ToEuler(Angles.Look(way)).Y, 0);
    }

    public void LookAtOnObject(SceneObject target)
    {
        LookAt(target);
        // LookAt turns only the body. The camera is reset as well, so that an earlier look aside
        // doesn't spoil the aim.
        ResetCamera();
    }

    public void ResetCamera() => _move.ResetCamera();

    public void WarpToPoint(SceneObject target)
    {
        ResetCamera();
        // Goes through the NavAgent instead of SetPosition, and asks about neither locks nor
        // death.
        _navMeshAgent.Warp(target.Transform.Position);
        Mode = PlayerMode.STAND;
    }

    /// <summary>Makes the player stand up before he is struck.</summary>
    public void PrepareHit() => Mode = PlayerMode.STAND;

    public void TurnTo(SceneObject target, float degrees) => _move.TurnTo(target, degrees);

    /// <param name="share">From 0, the eyes' usual place, to 1, the place given.</param>
    public void PlaceEyes(Vector3 place, float share) => _move.PlaceEyes(place, share);

    public void SmoothRotateToObject(SceneObject target, float t) => _move.SmoothRotateToObject(target, t);

    public void ApplyCameraRotation() => _move.ApplyCameraRotation();

    public void ApplyPlayerRotation() => _move.ApplyPlayerRotation();

    public bool IsAlignedToPosition(Vector3 point)
    {
        var (way, forward) = (point - MainCameraContainer.Transform.Position, MainCameraContainer.Transform.Forward);
        var lengths = way.Length() * forward.Length();
        // Without a length there is no angle, and the division below would fail. A point at the
        // eyes counts as aligned.
        if (lengths < 1e-15f) return true;
        // The clamp keeps rounding from pushing the cosine past 1, where Acos gives NaN and the
        // test would be false. A point 10 metres ahead and 0.1 aside is about 0.6 degrees off and
        // passes; 0.2 aside is about 1.1 degrees and doesn't.
        return float.RadiansToDegrees(MathF.Acos(Math.Clamp(Vector3.Dot(way, forward) / lengths, -1, 1))) < MaxAngleDeviation;
    }

    public void SetCameraSensitivity(float sensitivity) => _move.CameraSensitivityCoefficient = sensitivity;

    public bool IsStanding() => _mode == PlayerMode.STAND;

    /// <summary>
    /// A standing player needs no headroom to crouch. A crouching one may rise only if the ray from
    /// crouch height to full height hits nothing.
    /// </summary>
    public bool CanChangeMode() => !IsMovementLocked && !Dead && !ToolIsBusy && (IsStanding() || !HasBarrierAbovePlayer());

    /// <summary>True if the player has no room to stand up.</summary>
    public bool HasBarrierAbovePlayer() => Physics.Ray(
        Transform.Position + new Vector3(0, Model.CrouchHeight, 0), Transform.Up, Model.DefaultHeight - Model.CrouchHeight, _hits, HouseRules.AllButPlayer) > 0;

    /// <param name="hideHeight">0 leaves the player standing.</param>
    public void HideInSafePlace(float hideHeight)
    {
        HiddenInSafePlace = true;
        SeesHand = _flashlight.Shadows = false;
        // The player looks out through the slit, wherever he looked before.
        ResetCamera();
        // Paired with the unlock in ExitFromSafePlace, so each hiding needs exactly one exit to
        // keep the count even.
        LockMovement();
        SelectionEnabled = false;
        // Changes the height but not the mode, which is how the exit knows what height to give
        // back.
        SetHeight(hideHeight > 0 ? hideHeight : Model.DefaultHeight);
    }

    public void ExitFromSafePlace()
    {
        HiddenInSafePlace = false;
        SeesHand = _flashlight.Shadows = true;
        UnlockMovement();
        SelectionEnabled = true;
        SetHeight(_mode == PlayerMode.SIT ? Model.CrouchHeight : Model.DefaultHeight);
    }

    public IPromise PlayWakeUpAnimation() => _animation.PlayWakeUp();

    public IPromise ReleaseWakeUpAnimation() => _animation.ReleasePlayWakeUp();

    public IPromise PlayDeathAnimation() => _animation.PlayDeathAnimation();

    public IPromise ReleaseDeathAnimation() => _animation.ReleaseDeathAnimation();

    public void ApplyPostProcessProfile(PostProfile profile)
    {
        // A camera without a volume ignores the profile.
        if (_postProcessVolume is { } volume) volume.Profile = profile;
    }

    public void ClearPostProcess()
    {
        // Takes away only the profile; PostProcessEnabled keeps its value.
        if (_postProcessVolume is { } volume) volume.Profile = null;
    }

    public void UpdateSoundEffect(string stepSound) => _move.StepSound = stepSound;

    private void ApplyMode()
    {
        var standing = _mode == PlayerMode.STAND;
        SetHeight(standing ? Model.DefaultHeight : Model.CrouchHeight);
        // The amount is relative: the difference in height when he crouches, and the same with a
        // minus sign when he stands up, so the two cancel out.
        _knees.Bend((Model.DefaultHeight - Model.CrouchHeight) * (standing ? -1 : 1));
        _move.MoveFactor = standing ? 1 : Model.CrouchMoveFactor;
        _move.StepsSound = standing;
        if (_headBob is { } bob) bob.Enabled = standing;
        _playerObstacleService.UpdatePlayerMode(_mode);
    }

    private void SetHeight(float height)
    {
        // The agent's height and the eyes change together, so that the body's size on the
        // navigation mesh fits what the player sees. The eyes keep their sideways and forward
        // offset.
        _navMeshAgent.Height = height;
        var eyes = MainCameraContainer.Transform;
        eyes.LocalPosition = eyes.LocalPosition with { Y = height };
    }

    private SceneObject Child(string name) => Object.GetChildByPattern(name, includeNotActive: true)
        ?? throw new NullReferenceException($"The player has no {name}");

    private T Companion<T>() where T : SceneComponent
    {
        // Uses a component already on the object, with its settings, and adds one only if there is
        // none. It is injected before it is returned, so the caller can run its Init straight
        // away.
        var companion = Object.Get<T>() ?? Object.Add<T>();
        AppContext.Inject(companion);
        return companion;
    }
}
