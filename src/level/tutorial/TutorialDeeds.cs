namespace Noxel.Tutorial;

/// <summary>What a lesson may wait for.</summary>
public enum TutorialDeed
{
    LOOKED_AROUND = 0,
    WALKED = 1,
    TOOK_FLASHLIGHT = 2,
    OPENED_DOOR = 3,
    SAW_MONSTER = 4,

    /// <summary>He stands before it.</summary>
    MET_MONSTER = 5,
    CROUCHED = 6,

    /// <summary>Saw what the free pointer can reach.</summary>
    FREED_POINTER = 7,

    /// <summary>Holds only while he sits in a hiding place.</summary>
    HIDES = 8,

    /// <summary>Holds only while he doesn't.</summary>
    IS_OUTSIDE = 9,
}

/// <summary>Remembers what the player has done since the tutorial began, so that nobody is taught what he knows.</summary>
public sealed class TutorialDeeds : SceneComponent
{
    /// <summary>Degrees and metres, all movements together. Whoever walks into a bedpost knows the keys, too.</summary>
    private const float LookedAround = 45, Walked = 0.3f;

    /// <summary>A glance in passing is not enough.</summary>
    private const float SecondsInSight = 1.5f;
    private const float HalfView = 35, Near = 4;

    private readonly Listening _listening = new();
    private readonly HashSet<TutorialDeed> _done = [];
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private PlayerService _playerService = null!;
    [Inject] private FlashlightService _flashlightService = null!;
    [Inject] private IoCProvider<MonsterService> _monsterService = null!;
    [Inject] private PlayerSight _playerSight = null!;
    private bool _watches;
    private (Vector3 Place, Vector3 View)? _last;
    private float _turned, _walked, _seen;

    /// <summary>For a saved game, whose player has learned them already.</summary>
    public List<TutorialDeed> Done => [.. _done];

    private bool Hides => _world.Get().OrNull()?.Player is { HiddenInSafePlace: true };

    public bool Has(TutorialDeed deed) => deed switch
    {
        TutorialDeed.HIDES => Hides,
        TutorialDeed.IS_OUTSIDE => !Hides,
        _ => _done.Contains(deed),
    };

    /// <param name="done">Before the game was saved.</param>
    public void Begin(IEnumerable<TutorialDeed> done)
    {
        _watches = true;
        _done.UnionWith(done);
        var world = _world.Require();
        _listening.To<DoorEvent>(world, DoorEvent.DOOR_OPENED, _ => _done.Add(TutorialDeed.OPENED_DOOR));
        // Nobody waits for what can't be done.
        if (world.GetControllers<DoorController>().Count == 0) _done.Add(TutorialDeed.OPENED_DOOR);
    }

    public void End()
    {
        _watches = false;
        _listening.End();
    }

    protected override void OnUpdate()
    {
        if (!_watches || _world.Get().OrNull()?.Player is not { } player) return;
        if (_playerService.Mode == PlayerMode.SIT) _done.Add(TutorialDeed.CROUCHED);
        if (Keys.IsDown(PlayerKeys.FreePointer)) _done.Add(TutorialDeed.FREED_POINTER);
        if (_flashlightService.Activated) _done.Add(TutorialDeed.TOOK_FLASHLIGHT);
        Move(player);
        Watch(player);
    }

    protected override void OnDestroyed() => _listening.End();

    /// <summary>Only what the player does himself: a scene that carries him teaches him nothing.</summary>
    private void Move(PlayerController player)
    {
        var now = (player.Transform.Position, player.MainCameraContainer.Transform.Forward);
        if (_last is { } last && !player.IsMovementLocked && !player.IsRotationLocked)
        {
            _walked += Vector3.Distance(last.Place, now.Position);
            _turned += Angle(last.View, now.Forward);
        }
        _last = now;
        if (_turned > LookedAround) _done.Add(TutorialDeed.LOOKED_AROUND);
        if (_walked > Walked) _done.Add(TutorialDeed.WALKED);
    }

    private void Watch(PlayerController player)
    {
        var monster = _monsterService.Require().MonsterController;
        var head = monster.MonsterHead.Transform.Position;
        if (!monster.Object.ActiveInScene || !_playerSight.Reaches(head)) return;
        if (Vector3.Distance(head, player.MainCameraContainer.Transform.Position) < Near && !NoxelWorld.IsDifferentFloor(monster.Transform.Position, player.Transform.Position)) _done.Add(TutorialDeed.MET_MONSTER);
        if (_playerSight.AngleTo(head) < HalfView) _seen += Clock.Delta;
        if (_seen > SecondsInSight) _done.Add(TutorialDeed.SAW_MONSTER);
    }

    private static float Angle(Vector3 a, Vector3 b) =>
        float.RadiansToDegrees(MathF.Acos(Math.Clamp(Vector3.Dot(Vector3.Normalize(a), Vector3.Normalize(b)), -1, 1)));
}
