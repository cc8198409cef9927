/*
 * Plays the house second by second with a player steered by dice, and gathers faults instead of
 * stopping at the first. Each pass of the test calls Wander, which holds W down while Steer turns
 * the player every five frames; ChooseGoal sends him to a waypoint or into hiding. The test then
 * checks that the monster is on the floor and moves, unless something excuses it. When the player
 * dies, Wander waits for the next morning or begins a new night. The faults and the errors in the
 * log are judged at the end.
 */
namespace Noxel.Tests.Level.Actors.Monster;

/// <summary>
/// The monster for hours of game time, with a player in the house who wanders about, opens doors, hides, is hunted and dies.
/// A few minutes here; for a long run: MINUTES=300 SEED=7 LEVEL=HARD dotnet test tests/game -c Release --filter WanderTests
/// </summary>
public sealed class WanderTests : IDisposable
{
    private const int FramesASecond = 50;

    private readonly GameRun _run = new();
    private readonly HousePlayer _player;
    private readonly Random _dice = new(Setting("SEED", 1));
    private readonly NavPath _way = new();
    private readonly List<string> _faults = [];
    private int _mornings, _deaths;
    private MonsterState _mind;
    private Vector3 _goal, _last;
    private int _leaveHiding, _stuck, _second;

    public WanderTests()
    {
        _player = new HousePlayer(_run);
        BeginNight();
        Get<IterationService>().AddListener<IterationEvent>(IterationEvent.START_COMPLETED, _ => _mornings++);
        // The seed for Rng is itself drawn from _dice, so SEED decides the player's choices and
        // the numbers of Rng together.
        Rng.Seed(_dice.Next());
    }

    private static NoxelWorld House => Get<NoxelWorld>();
    private static PlayerController Player => House.Player!;
    private static MonsterController Monster => Get<MonsterService>().MonsterController;

    public void Dispose() => _run.Dispose();

    [Fact]
    public void The_monster_never_stands_without_a_reason_and_never_leaves_the_floor()
    {
        var minutes = Setting("MINUTES", 4);
        var logged = _run.Log.Length;
        var (stands, since, walked) = (Monster.Transform.Position, 0, 0f);
        for (_second = 0; _second < minutes * 60; _second++)
        {
            if (!Wander())
            {
                // The time between two days doesn't count as standing still.
                since = _second;
                continue;
            }
            var at = Monster.Transform.Position;
            if (!Nav.Nearest(at, 0.5f, Monster.NavFilter, out _)) Note($"The monster has left the floor at {at}");
            // A lock, a stun or a player just hit excuses the monster, and its minute begins
            // again.
            if (Vector3.Distance(at, stands) > 0.5f || Monster.IsMovementLocked || Monster.Stunned || Player.Hitted)
            {
                walked += Vector3.Distance(at, stands);
                (stands, since) = (at, _second);
            }
            if (_second - since < 60) continue;
            Note($"The monster stands at {at} on its way to {Monster.Destination}, {_mind}, the player at {Player.Transform.Position}{(Player.HiddenInSafePlace ? " in hiding" : "")}");
            // Begins the minute anew, so a monster that stays put is noted once a minute and not
            // every second.
            since = _second;
        }
        foreach (var line in _run.Log[logged..].Split('\n').Where(line => line.Contains("[ERROR]") || line.Contains("Exception"))) _faults.Add(line);
        Assert.True(_faults.Count == 0, string.Join('\n', _faults));
        // For half of a short night the monster stays near its bed.
        Assert.True(walked > minutes * 12, $"The monster walked {walked} m in {minutes} minutes, {_deaths} deaths");
    }

    private static T Get<T>() => AppContext.Resolve<T>();

    /// <summary>
    /// A variable that is missing or isn't a whole number gives the default.
    /// </summary>
    private static int Setting(string name, int otherwise) => int.TryParse(Environment.GetEnvironmentVariable(name), out var number) ? number : otherwise;

    /// <summary>
    /// Second 125 is written as 2:05.
    /// </summary>
    private void Note(string fault) => _faults.Add($"{_second / 60}:{_second % 60:00} {fault}");

    private void BeginNight()
    {
        _player.BeginNight(Enum.Parse<LevelDifficulty>(Environment.GetEnvironmentVariable("LEVEL") ?? nameof(LevelDifficulty.NORMAL)));
        House.AddListener<MonsterStateEvent>(MonsterStateEvent.CHANGED, evt => _mind = evt.MonsterState);
        House.AddListener<PlayerEvent>(PlayerEvent.DIED, _ => _deaths++);
        // The player is at his goal from the start, so the first Steer that finds him free to move
        // chooses a real one.
        _goal = Player.Transform.Position;
    }

    /// <summary>Plays one second. False in the night between two days.</summary>
    private bool Wander()
    {
        if (Player.Dead)
        {
            // After the last day a dialog waits for an answer.
            var before = _mornings;
            // Until gives false when no morning comes in its time; only then is the night begun
            // from here.
            if (!_run.Until(() => _mornings > before)) BeginNight();
            return false;
        }
        _run.Hands.Press(Key.W);
        // Fifty frames in steps of five make ten calls of Steer a second.
        for (var frame = 0; frame < FramesASecond; frame += 5)
        {
            Steer();
            _run.Frames(5);
        }
        _run.Hands.Release(Key.W);
        return true;
    }

    private void Steer()
    {
        Get<TrapService>().UnlockTrap();
        if (Player.AnimationPlaying || Player.Dead) return;
        var hiding = Get<SafePlaceWorldService>();
        if (hiding.CurrentSafePlace != null)
        {
            if (_second >= _leaveHiding) hiding.Exit();
            return;
        }
        if (Player.IsMovementLocked) return;

        var at = Player.Transform.Position;
        // At ten calls a second, more than 60 without headway are about six seconds; then the goal
        // is given up for another.
        if (Vector3.Distance(at, _goal) < 0.6f || _stuck > 60) ChooseGoal();
        // Corners within 0.2 m count as passed. Without a path, or with no corner left, next stays
        // default: the player tries a door close by and keeps his direction.
        var next = Nav.Path(at, _goal, new NavFilter { Agent = "Humanoid" }, _way) ? _way.Corners.FirstOrDefault(corner => Flat(corner - at).Length() > 0.2f) : default;
        (_stuck, _last) = ((at - _last).Length() < 0.05f ? _stuck + 1 : 0, at);
        // Where the way ends, a door may be shut.
        if (next == default || _stuck == 5) House.GetControllers<DoorController>().Find(door => door.CanOpen() && Flat(door.Transform.Position - at).Length() < 2)?.Open(Player.Position);
        if (next == default) return;
        var way = Flat(next - at);
        // An angle of 0 looks along +Z and 90 along +X, so a way of (1, 0, 0) gives 90.
        Player.SetRotation(0, float.RadiansToDegrees(MathF.Atan2(way.X, way.Z)), 0);
    }

    private void ChooseGoal()
    {
        _stuck = 0;
        var hide = House.GetControllers<SafePlaceController>().Find(place => Get<SafePlaceWorldService>().CanInteract(place));
        // With a hiding place at hand, one throw in four sends the player into it for 5 to 39
        // seconds, as Next leaves out its upper bound. The old goal stays in force for when he
        // comes out.
        if (hide != null && _dice.Next(4) == 0)
        {
            _leaveHiding = _second + _dice.Next(5, 40);
            Get<SafePlaceWorldService>().Enter(hide);
            return;
        }
        Get<PlayerService>().Mode = _dice.Next(4) == 0 ? PlayerMode.SIT : PlayerMode.STAND;
        var places = House.Waypoints;
        _goal = places[_dice.Next(places.Count)].Transform.Position;
    }

    private static Vector3 Flat(Vector3 way) => way with { Y = 0 };
}
