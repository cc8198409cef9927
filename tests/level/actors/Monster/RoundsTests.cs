/*
 * Follows the monster through the house for four minutes, then lets it kill the player and checks
 * the morning after. In the first part the player is out of the way and the monster's place is
 * sampled after every 50 frames. In the second he is put in front of it until he dies. Two
 * listeners count deaths and mornings, and the asserts at the end expect one of each.
 */
namespace Noxel.Tests.Level.Actors.Monster;

/// <summary>The monster in the shipped house, for some minutes of a night.</summary>
public sealed class RoundsTests : IDisposable
{
    private const int Minutes = 4;

    /// <summary>A player who stands there can't be reached, seen or heard.</summary>
    private static readonly Position _away = new(0, 40, 0);

    private readonly GameRun _run = new();
    private int _mornings;

    public RoundsTests()
    {
        new HousePlayer(_run).BeginNight(LevelDifficulty.NORMAL);
        // Added after BeginNight, so a start that completed inside that call isn't counted.
        Get<IterationService>().AddListener<IterationEvent>(IterationEvent.START_COMPLETED, _ => _mornings++);
    }

    private static PlayerController Player => Get<NoxelWorld>().Player!;
    private static MonsterController Monster => Get<MonsterService>().MonsterController;

    public void Dispose() => _run.Dispose();

    [Fact]
    public void The_monster_walks_its_rounds_without_rest_and_a_player_whom_it_kills_wakes_up_free()
    {
        Player.SetPosition(_away);
        var logged = _run.Log.Length;
        var (stands, since, walked) = (Monster.Transform.Position, Clock.Time, 0f);
        for (var second = 0; second < Minutes * 60; second++)
        {
            _run.Frames(50);
            var at = Monster.Transform.Position;
            Assert.True(Nav.Nearest(at, 0.5f, Monster.NavFilter, out _), $"The monster has left the floor at {at}");
            // Movement counts in hops of more than 0.5 m from the last noted place, so trembling
            // on the spot neither adds to walked nor renews since.
            if (Vector3.Distance(at, stands) > 0.5f)
            {
                walked += Vector3.Distance(at, stands);
                (stands, since) = (at, Clock.Time);
            }
            Assert.True(Clock.Time - since < 30, $"The monster stands at {at} on its way to {Monster.Destination}");
        }
        // For 4 minutes this asks for more than 100 m.
        Assert.True(walked > Minutes * 25, $"The monster walked {walked} m");

        var died = 0;
        Get<NoxelWorld>().AddListener<PlayerEvent>(PlayerEvent.DIED, _ => died++);
        Assert.True(_run.Until(() =>
        {
            // The player steps into the monster's way until it has seen him.
            if (!Player.AnimationPlaying && !Monster.IsPlayerSpotted() && Ahead(2.5f) is { } place) Player.SetPosition(place);
            return died > 0;
        }), $"The monster let the player live at {Player.Transform.Position}, while it was at {Monster.Transform.Position}");
        Assert.True(_run.Until(() => _mornings == 1));
        Assert.Equal((0, 0, false, 0), (Player.MovementLockCount, Player.RotationLockCount, Player.AnimationPlaying, Monster.LockMovementsCounter));
        Assert.Equal((1, false), (died, Player.Dead));
        Assert.DoesNotContain("[ERROR]", _run.Log[logged..]);
        Assert.DoesNotContain("Exception", _run.Log[logged..]);
    }

    private static T Get<T>() => AppContext.Resolve<T>();

    private static Position? Ahead(float metres)
    {
        var place = Monster.Transform.Position + Monster.Transform.Forward * metres;
        // Null where no floor lies within 0.3 m of the point, as may happen in front of a wall;
        // the caller then tries again at its next check.
        return Nav.Nearest(place, 0.3f, Monster.NavFilter, out var floor) ? new Position(floor.X, floor.Y, floor.Z) : null;
    }
}
