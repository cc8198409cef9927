/*
 * Runs the whole game in its real house and checks how the monster answers to noises, steps,
 * sight, traps and the time of day. The constructor starts a night through HousePlayer and listens
 * for the monster's changes of state, which end up in _mind. A test usually places the monster
 * with Bring and the player with Put, gives a cause such as a noise, and then lets frames pass
 * with Until or Comes. Bring also starts the monster's mind afresh, so it must come before the
 * cause.
 */
namespace Noxel.Tests.Level.Actors.Monster;

/// <summary>The hunt in the shipped house, in the first minutes of a day. The monster's rounds are in the cellar then, but the tests put it anywhere.</summary>
public sealed class HouseHuntTests : IDisposable
{
    /// <summary>A player who stands there can't be reached, seen or heard.</summary>
    private static readonly Vector3 _away = new(0, 40, 0);

    /// <summary>
    /// The heights tell the floors apart: 0 is the ground floor, 3.3 the one above it, and 6.4 the
    /// attic.
    /// </summary>
    private static readonly Vector3 _gallery = new(-10.6f, 3.3f, -7), _bedroom = new(-5, 3.3f, -4.5f), _attic = new(-10.4f, 6.4f, -9), _kitchen = new(-13.8f, 0, -9.5f);

    private readonly GameRun _run = new();
    private readonly HousePlayer _actor;
    /// <summary>
    /// The state that the last event told. Only an event changes it, so a wait may still see the
    /// state from before a Bring.
    /// </summary>
    private MonsterState _mind;

    public HouseHuntTests()
    {
        _actor = new HousePlayer(_run);
        _actor.BeginNight(LevelDifficulty.NORMAL);
        Get<NoxelWorld>().AddListener<MonsterStateEvent>(MonsterStateEvent.CHANGED, evt => _mind = evt.MonsterState);
    }

    private static PlayerController Player => Get<NoxelWorld>().Player!;
    private static MonsterController Monster => Get<MonsterService>().MonsterController;

    public void Dispose() => _run.Dispose();

    [Fact]
    public void The_bell_calls_the_monster_from_every_floor()
    {
        var bell = Get<NoxelWorld>().GetStateObjectControllerById("pfServiceBell")!;
        foreach (var place in new[] { _kitchen, _gallery, _attic })
        {
            Bring(place);
            _actor.LookAt(bell.Object);
            _actor.Strike(Key.E);
            Assert.Equal(ObjectState.ON, bell.ObjectState);
            // The player is taken away after ringing, so that the monster follows the bell and not
            // the sight of him.
            Put(_away);
            Comes(bell.Transform.Position, 2);
            Seconds(9);
        }
    }

    [Fact]
    public void A_thing_that_falls_draws_the_monster_to_that_very_place()
    {
        Put(_away);
        Bring(_gallery);
        // The noise is sent by hand in place of a real fall, which gives its exact place.
        Get<NoxelWorld>().Dispatch(new NoizeEvent(NoizeEvent.SOUNDED, 1, _bedroom));
        Comes(_bedroom, 1.2f);
        // The monster searches the surroundings first, and only then goes back to its rounds.
        Until(() => _mind == MonsterState.SEARCHING);
        // The monster is still on the upper floor, at about 3.3, and hasn't gone back to the
        // cellar to search.
        Assert.InRange(Monster.Transform.Position.Y, 3, 4);
        Until(() => _mind == MonsterState.PATROLLING);
    }

    [Fact]
    public void Steps_behind_the_monster_are_followed_but_a_player_who_stands_still_is_left_alone()
    {
        Bring(_gallery);
        Put(_away);
        Seconds(1);
        // Round the corner, the monster can hear the player but not see him.
        var corner = new Vector3(-13.2f, 3.3f, -7);
        // If the corner couldn't be reached, the monster would stay put for the wrong reason, and
        // the first half would prove nothing.
        Assert.True(Monster.HasPath(corner));
        Put(corner);
        Step();
        Until(() => _mind == MonsterState.HEARD_FOOTSTEP);
        Put(_away);
        // One step makes the monster listen, but it must not walk: up to IDLE it may shift by 0.2
        // m at most.
        var stood = Monster.Transform.Position;
        Until(() => _mind == MonsterState.IDLE);
        Assert.InRange(Vector3.Distance(stood, Monster.Transform.Position), 0, 0.2f);

        Bring(_gallery);
        Seconds(1);
        Put(corner);
        // Ten steps in two seconds are a trail, and now the monster has to come to the corner.
        for (var i = 0; i < 10; i++) Step();
        Put(_away);
        Comes(corner, 1.2f);
    }

    [Fact]
    public void A_player_behind_the_monster_is_hunted_at_once_when_it_looks_around()
    {
        Put(_away);
        Bring(_gallery);
        // A noise at the monster's own feet needs no walk, so it soon stands and looks around. The
        // view angle above 180 shows that it can see behind itself.
        Get<NoxelWorld>().Dispatch(new NoizeEvent(NoizeEvent.SOUNDED, 1, _gallery));
        Until(() => _mind == MonsterState.IDLE && Monster.ViewAngle > 180);
        var behind = Monster.Transform.Position - Monster.Transform.Forward * 3;
        // Three metres behind may lie in a wall, so the place is moved to the nearest walkable
        // one, at most 0.5 m away.
        Assert.True(Nav.Nearest(behind, 0.5f, Monster.NavFilter, out behind));
        Put(behind);
        // Five frames are a tenth of a second, which is what "at once" means here.
        _run.Frames(5);
        Assert.Equal(MonsterState.CHASING_PLAYER, _mind);
        Until(() => Player.Dead);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_trap_stops_the_monster_where_it_is(bool hides)
    {
        Put(_away);
        Bring(_gallery);
        Get<NoxelWorld>().Dispatch(new NoizeEvent(NoizeEvent.SOUNDED, 1, _gallery));
        Until(() => _mind == MonsterState.IDLE && Monster.ViewAngle > 180);
        var wardrobe = Get<NoxelWorld>().GetControllers<SafePlaceController>().Find(place => place.Name.Contains("HideWardrobe"))!;
        Put(Monster.Transform.Position - Monster.Transform.Forward * 3);
        Until(() => _mind == MonsterState.CHASING_PLAYER);
        // The chase breaks off in one of two ways: the player hides in the wardrobe and the
        // monster goes to search it, or he vanishes and is pursued.
        Put(hides ? wardrobe.ExitPosition!.Coords : _away);
        if (hides) wardrobe.Enter(Player);
        Until(() => _mind == (hides ? MonsterState.SEARCH_SAFE_PLACE : MonsterState.PURSUE));
        // The monster gets ten frames to set off, so that the trap strikes it while it moves.
        _run.Frames(10);
        Monster.HitByTrap(3).Done();
        _run.Frames(1);
        var hit = Monster.Transform.Position;
        Seconds(2);
        Assert.Equal(MonsterState.STUNNED, _mind);
        Assert.InRange(Vector3.Distance(hit, Monster.Transform.Position), 0, 0.05f);
        // The stun has also stopped the search, so a hidden player is still in the wardrobe.
        Assert.Equal(hides, Player.HiddenInSafePlace);
    }

    [Fact]
    public void Each_morning_the_monster_keeps_to_its_bed_for_a_while_and_then_comes_nearer()
    {
        var bed = Monster.Home!.Value;
        // The second round shows that Bring starts the quiet time anew and not just on the first
        // day.
        for (var day = 0; day < 2; day++)
        {
            Put(_bedroom);
            Bring(bed);
            for (var second = 0; second < 100; second++)
            {
                Seconds(1);
                Assert.True(Vector3.Distance(bed, Monster.Transform.Position) < 7, $"After {second} s the monster is {_mind} at {Monster.Transform.Position} on its way to {Monster.Destination}");
            }
            var began = Clock.Time;
            // Near means less than 12 m from the bedroom and on an upper floor, so a monster in
            // the cellar right below doesn't count.
            Until(() => Vector3.Distance(_bedroom, Monster.Transform.Position) < 12 && Monster.Transform.Position.Y > 3);
            Assert.InRange(Clock.Time - began, 0, 120);
        }
    }

    [Fact]
    public void The_monsters_steps_are_muffled_by_floors_and_not_by_the_height_of_stairs()
    {
        var (parlour, hall) = (new Vector3(-5, 0, -4.5f), new Vector3(-10.4f, 0, -4));
        // The first two pairs differ in height by 1.8 and 2.5 m along stairs and must be clear.
        // The parlour lies exactly 3.3 m below the bedroom with a floor between, and must be
        // muffled.
        Assert.Equal([true, true, false], new[] { IsClear(hall, new(-8.5f, 1.8f, -8)), IsClear(_gallery, new(-8, 5.8f, -9)), IsClear(parlour, _bedroom) });

        static bool IsClear(Vector3 monster, Vector3 player)
        {
            Bring(monster);
            Put(player);
            // The step is called directly, so the sound can be judged without waiting for the
            // monster to walk.
            Monster.Object.RequireComponent<MonsterFeet>().OnStep();
            return Monster.Object.RequireComponent<SoundSource>() is { Unmuffled: true, Volume: > 0.7f };
        }
    }

    [Fact]
    public void The_player_runs_no_faster_diagonally()
    {
        Get<MonsterService>().MonsterEnabled = false;
        var straight = Run(Key.W);
        Assert.InRange(straight, 2, 3);
        // If both keys simply added up, the diagonal would be faster by the square root of 2: 3.5
        // in place of 2.5.
        Assert.Equal(straight, Run(Key.W, Key.D), 0.05f);

        float Run(params Key[] keys)
        {
            Put(_gallery);
            Player.SetRotation(0, 0, 0);
            Array.ForEach(keys, _run.Hands.Press);
            // The player gets up to speed before the measuring starts.
            Seconds(0.2f);
            var from = Player.Transform.Position;
            Seconds(0.5f);
            Array.ForEach(keys, _run.Hands.Release);
            // The way of half a second, doubled, is the speed in metres per second.
            return Vector3.Distance(from, Player.Transform.Position) * 2;
        }
    }

    private static T Get<T>() => AppContext.Resolve<T>();

    private static void Put(Vector3 place) => Player.SetPosition(new Position(place.X, place.Y, place.Z));

    /// <summary>
    /// The monster is placed first, so that its mind starts from the new place.
    /// </summary>
    private static void Bring(Vector3 place)
    {
        Monster.Spawn(new Position(place.X, place.Y, place.Z));
        Get<MonsterService>().InitMonster();
    }

    private void Step()
    {
        Seconds(0.2f);
        Player.Move(new Vector3(0, 0.001f, 0));
    }

    /// <summary>
    /// A second has 50 frames; a part of a frame is cut off.
    /// </summary>
    private void Seconds(float seconds) => _run.Frames((int)(seconds * 50));

    /// <summary>
    /// The message is put together after the wait, so it shows where the monster got stuck.
    /// </summary>
    private void Until(Func<bool> done) => Assert.True(_run.Until(done), $"Still {_mind} at {Monster.Transform.Position}, on its way to {Monster.Destination}");

    /// <summary>Waits until the monster has come near a place. The height may differ, since the place may be a thing on a wall.</summary>
    private void Comes(Vector3 place, float near) => Until(() =>
        Monster.Transform.Position is var at && MathF.Abs(at.Y - place.Y) < 2 && Vector3.Distance(at with { Y = place.Y }, place) < near);
}
