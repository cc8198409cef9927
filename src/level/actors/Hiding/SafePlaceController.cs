namespace Noxel.Player;

/// <summary>A place to hide. While the player is inside, rays pass through it, so that he can look out.</summary>
public sealed class SafePlaceController : WorldObjectController<SafePlaceModel>, ISelectable, IWaypointInteractable
{
    private const int DefaultLayerMask = (int)WorldLayers.DEFAULT;
    private const int IgnoreRaycastLayerMask = (int)WorldLayers.IGNORE_RAYCAST;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<SafePlaceController>();

    private const string EnterSound = "Audio/Sound/HideEnter";
    private const string ExitSound = "Audio/Sound/HideExit";
    private const string DragSound = "Audio/Sound/DragOut";

    /// <summary>Below a bed or table there are no doors, so climbing in sounds lighter.</summary>
    private const float PitchWithoutDoors = 1.15f;

    /// <summary>How dull the house sounds to a player who listens through the slit of a door.</summary>
    private const float Cover = 0.3f;

    /// <summary>In a cupboard, nothing nearer than so many metres is drawn: the player looks through the slit between the doors, not at them.</summary>
    private const float Doors = 0.5f;

    [Inject] private IoCProvider<ScreenEffectService> _screenEffectService = null!;
    [Inject] private IoCProvider<PlayerService> _playerService = null!;
    [Inject] private IoCProvider<DeathLessonService> _lessonService = null!;
    private DefaultSelectableDelegate _selectableDelegate = null!;
    private PlayerController? _player;
    private float _seenFrom;
    private int _layerMask;

    public Position? EnterPosition { get; private set; }
    public Position? ExitPosition { get; private set; }
    public Position? MonsterInteractPosition { get; private set; }
    public float ReactDistance => _selectableDelegate.ReactDistance;
    public SceneObject Target => Object;
    public bool Selected => _selectableDelegate.Selected;

    /// <summary>The player inside; null when the place is empty.</summary>
    public PlayerController? Player
    {
        get => _player.OrNull();
        set
        {
            _player = value;
            if (value == null) return;
            if (Model.ObjectType == WorldObjectType.CUPBOARD) (_seenFrom, value.MainCamera.Near) = (value.MainCamera.Near, Doors);
            CoverEars(value, Cover);
            _screenEffectService.Require().PlayEffect(NoxelScreenEffect.SAFE_PLACE).Done();
        }
    }

    public int LayerMask
    {
        get => _layerMask;
        set
        {
            _layerMask = value;
            Object.SetLayerRecursively(value);
        }
    }

    public override void Init(SafePlaceModel model)
    {
        base.Init(model);
        _selectableDelegate = Object.Add<DefaultSelectableDelegate>();
        _selectableDelegate.Init(model);
        if (model.PlayerPositionEnter is null || model.PlayerPositionExit is null)
        {
            _logger.Error($"Player Enter or Exit position not defined in {Object.Name}");
            return;
        }
        EnterPosition = new Position(model.PlayerPositionEnter.Transform);
        ExitPosition = new Position(model.PlayerPositionExit.Transform);
        MonsterInteractPosition = new Position(model.MonsterInteractPosition.Transform);
    }

    public void Select() => _selectableDelegate.Select();

    public void Deselect() => _selectableDelegate.Deselect();

    public bool IsReachable(float distance) => _selectableDelegate.IsReachable(distance);

    public bool IsEmpty() => Player == null;

    public bool CanInteract(PlayerController player) =>
        IsEmpty() && ExitPosition is { } exit && Vector3.Distance(player.Transform.Position, exit.Coords) <= ReactDistance
        && !player.IsMovementLocked && !player.IsRotationLocked;

    public void Enter(PlayerController player)
    {
        if (!CanInteract(player)) return;
        player.TeleportPlayer(EnterPosition!);
        player.HideInSafePlace(Model.HideHeight);
        Sound(player, EnterSound);
        Player = player;
        LayerMask = IgnoreRaycastLayerMask;
        Dispatch(new WorldObjectEvent(WorldObjectEvent.CHANGED, Object));
    }

    public void Exit() => Exit(ExitSound);

    public bool CanAiInteract() => !IsEmpty();

    /// <summary>The monster drags the player out.</summary>
    public void AiInteract(Position monsterPosition)
    {
        if (Player is not { } player) return;
        var inside = player.MainCameraContainer.Transform.Position;
        Exit(DragSound);
        _playerService.Require().DragOut(inside);
        _lessonService.Require().Remember();
    }

    private void Exit(string sound)
    {
        if (Player is not { } player) return;
        player.ExitFromSafePlace();
        if (_seenFrom > 0) (player.MainCamera.Near, _seenFrom) = (_seenFrom, 0);
        CoverEars(player, 0);
        Sound(player, sound);
        player.TeleportPlayer(ExitPosition!);
        Player = null;
        LayerMask = DefaultLayerMask;
        _screenEffectService.Require().StopEffect(NoxelScreenEffect.SAFE_PLACE).Done();
        Dispatch(new WorldObjectEvent(WorldObjectEvent.CHANGED, Object));
    }

    private void Sound(PlayerController player, string sound) =>
        player.Object.Get<SoundExtensionComponent>()?.PlaySound(sound, Model.ObjectType == WorldObjectType.CUPBOARD ? 1 : PitchWithoutDoors);

    private static void CoverEars(PlayerController player, float cover)
    {
        if (player.MainCameraContainer.Get<SoundListener>() is { } ears) ears.Cover = cover;
    }
}

/// <summary>What the player, the monster and the rest of the game need to know of the hiding places.</summary>
public sealed class SafePlaceWorldService
{
    [Inject] private IoCProvider<NoxelWorld> _gameWorld = null!;
    private List<SafePlaceController>? _safePlaceControllers;

    public PlayerController Player => _gameWorld.Require().Player!;

    /// <summary>Where the player hides; null when he doesn't.</summary>
    public SafePlaceController? CurrentSafePlace =>
        (_safePlaceControllers ??= _gameWorld.Require().GetControllers<SafePlaceController>()).Find(place => !place.IsEmpty());

    /// <summary>Where paths to the player end and his own begin. No path leads into a hiding place, so for a hidden player that is its door.</summary>
    public Vector3 PlayerDoorstep => CurrentSafePlace?.ExitPosition is { } exit ? exit.Coords : Player.Transform.Position;

    /// <summary>When the player leaves the house, the hiding place may still be selected for a frame although he is gone.</summary>
    public bool CanInteract(SafePlaceController safePlace) => _gameWorld.Get().OrNull()?.Player is { } player && safePlace.CanInteract(player);

    public void Enter(SafePlaceController safePlace) => safePlace.Enter(Player);

    public void Exit() => CurrentSafePlace?.Exit();

    public bool IsPlayerInSafePlace() => CurrentSafePlace != null;
}
