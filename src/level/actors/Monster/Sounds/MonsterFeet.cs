namespace Noxel.Monster;

/// <summary>The monster's steps tell the player what it walks on, and whether it is on the floor above him or below.</summary>
[Needs(typeof(SoundExtensionComponent))]
public sealed class MonsterFeet : SceneComponent
{
    private const float OtherFloorVolume = 0.6f;

    /// <summary>The player hears the monster's rounds on another floor only within so many horizontal metres: steps that never stop would warn nobody.</summary>
    private const float Overhead = 5;

    /// <summary>Metres of height between monster and player that a few steps make. Only with more can a flight of stairs lie between them.</summary>
    private const float FewSteps = 0.5f;

    /// <summary>A way to the player that is no more than so many metres longer than the straight line leads over the stairs, not round a whole floor.</summary>
    private const float OverStairs = 4.5f;

    private readonly Footsteps _steps = new("Audio/Sound/MonsterStep", new Dictionary<FloorKind, (string, int)>
    {
        [FloorKind.PARQUET] = ("", 4),
        [FloorKind.CARPET] = ("", 4),
        [FloorKind.PLANKS] = ("", 4),
        [FloorKind.TILES] = ("Stone", 4),
        [FloorKind.STONE] = ("Stone", 4),
    });

    private readonly Footsteps _above = OnOtherFloor("Above"), _below = OnOtherFloor("Below");
    private readonly Listening _listening = new();
    private readonly NavPath _path = new();
    private readonly RayHit[] _hits = new RayHit[1];
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private HouseRooms _rooms = null!;
    private MonsterController _monster = null!;
    private bool _onRounds = true;

    /// <summary>Called by the walking animation.</summary>
    public void OnStep()
    {
        var source = Object.Get<SoundSource>()!;
        var floor = _rooms.FloorAt(Transform.Position);
        var player = _world.Get()?.Player;
        var way = Transform.Position - (player?.Transform.Position ?? Transform.Position);
        var onStairs = MathF.Abs(way.Y) > FewSteps && IsOnStairsTo(player!.Transform.Position);
        var otherFloor = NoxelWorld.IsDifferentFloor(way, Vector3.Zero) && !onStairs && !IsInSight(player!);
        if (otherFloor && _onRounds && (way with { Y = 0 }).Length() > Overhead) return;
        // A flight of stairs between monster and player would muffle the steps like a wall.
        source.Unmuffled = onStairs && _path.ClosedLinks == 0;
        source.Pitch = floor == FloorKind.PLANKS ? 0.92f : 1;
        source.Volume = otherFloor ? OtherFloorVolume : floor == FloorKind.CARPET ? 0.8f : 1;
        var steps = !otherFloor ? _steps : way.Y > 0 ? _above : _below;
        Object.Get<SoundExtensionComponent>()!.PlaySound(steps.Next(floor));
    }

    protected override void OnStarted()
    {
        AppContext.Inject(this);
        _monster = Object.RequireComponent<MonsterController>();
        _listening.To<MonsterStateEvent>(_world.Require(), MonsterStateEvent.CHANGED, evt =>
            _onRounds = evt.MonsterState is MonsterState.PATROLLING or MonsterState.IDLE or MonsterState.NONE);
    }

    protected override void OnDestroyed() => _listening.End();

    private bool IsOnStairsTo(Vector3 player) => Nav.Path(Transform.Position, player, _monster.NavFilter, _path)
        && _path.Status == PathStatus.Complete && _path.Length() < Vector3.Distance(Transform.Position, player) + OverStairs;

    /// <summary>The player may stand on the gallery while the monster crosses the hall below.</summary>
    private bool IsInSight(PlayerController player)
    {
        var (head, eyes) = (_monster.MonsterHead.Transform.Position, player.MainCameraContainer.Transform.Position);
        return Physics.Ray(head, eyes - head, Vector3.Distance(head, eyes), _hits, 1 << (int)WorldLayers.GEOMETRY) == 0;
    }

    private static Footsteps OnOtherFloor(string side) =>
        new("Audio/Sound/MonsterStep", Enum.GetValues<FloorKind>().ToDictionary(floor => floor, _ => (side, 5)));
}
