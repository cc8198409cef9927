namespace Noxel.Tutorial;

/// <summary>What the player may do, and a lesson may wait for.</summary>
public enum TutorialDeed
{
    LOOKED_AROUND = 0,
    WALKED = 1,
    TOOK_FLASHLIGHT = 2,
    OPENED_DOOR = 3,
    SAW_MONSTER = 4,

    /// <summary>The player stood close to the monster and could see it.</summary>
    MET_MONSTER = 5,
    CROUCHED = 6,

    /// <summary>Pressed the key that frees the pointer, and so saw what it can reach.</summary>
    FREED_POINTER = 7,

    /// <summary>True only while the player sits in a hiding place.</summary>
    HIDES = 8,

    /// <summary>True only while the player is in no hiding place.</summary>
    IS_OUTSIDE = 9,

    /// <summary>Has seen the monster long enough to understand what it does.</summary>
    WATCHED_MONSTER = 10,
}

/// <summary>Remembers what the player has done since the tutorial began, so that he isn't taught what he knows.</summary>
public sealed class TutorialDeeds : SceneComponent
{
    /// <summary>Degrees and metres, all movements added up. A player who runs into a bedpost knows the keys, too.</summary>
    private const float LookedAround = 45, Walked = 0.3f;

    /// <summary>Seconds for which the player must see the monster. A glance in passing is not enough.</summary>
    private const float SecondsInSight = 1.5f, SecondsWatched = 10;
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

    /// <summary>Stored in saved games, whose player has learned these things already.</summary>
    public List<TutorialDeed> Done => [.. _done];

    private bool Hides => _world.Get().OrNull()?.Player is { HiddenInSafePlace: true };

    public bool Has(TutorialDeed deed) => deed switch
    {
        TutorialDeed.HIDES => Hides,
        TutorialDeed.IS_OUTSIDE => !Hides,
        _ => _done.Contains(deed),
    };

    /// <param name="done">What the player did before the game was saved.</param>
    public void Begin(IEnumerable<TutorialDeed> done)
    {
        _watches = true;
        _done.UnionWith(done);
        var world = _world.Require();
        _listening.To<DoorEvent>(world, DoorEvent.DOOR_OPENED, _ => _done.Add(TutorialDeed.OPENED_DOOR));
        // In a house without doors, no lesson may wait for one to be opened.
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

    /// <summary>Counts only what the player does himself: a scene that moves him teaches him nothing.</summary>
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
        if (_seen > SecondsWatched) _done.Add(TutorialDeed.WATCHED_MONSTER);
    }

    private static float Angle(Vector3 a, Vector3 b) =>
        float.RadiansToDegrees(MathF.Acos(Math.Clamp(Vector3.Dot(Vector3.Normalize(a), Vector3.Normalize(b)), -1, 1)));
}
