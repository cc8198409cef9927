/*
 * Changes the state of doors, furniture and obstacles, and then asks the navigation and the
 * physics what can still be reached or seen. The tests follow one pattern: Switch sets an
 * animator, the house runs for a while so that things move, and Leads or FreeViews gives the
 * answer. Asking without that wait would show the house as it was before. Leads overwrites _path
 * and the rays overwrite _hits, so a result has to be read before the next query.
 */
namespace Noxel.Tests.Level.World.House;

/// <summary>Opens doors and cupboards in the shipped house, and walks through it.</summary>
public sealed class HouseInUseTests : IDisposable
{
    private const float Reach = 3;
    /// <summary>
    /// All bits are set in -1, so no area is excluded and the two walkers differ by their agent
    /// alone.
    /// </summary>
    private static readonly NavFilter _monster = new() { Agent = "Monster", Areas = -1 }, _player = new() { Agent = "Humanoid", Areas = -1 };
    /// <summary>
    /// Standing comes first and crouching second, and the lamp test relies on that. The floors must
    /// ascend, because Around takes the last one below a thing.
    /// </summary>
    private static readonly float[] _eyeHeights = [1.6f, 0.75f], _floors = [-6, -3, 0, 3.3f, 6.4f];

    /// <summary>
    /// The test framework creates this class anew for each test, so the doors that one test opens
    /// don't affect another.
    /// </summary>
    private readonly HouseFixture _house = new();
    private readonly NavPath _path = new();
    private readonly RayHit[] _hits = new RayHit[1];

    public void Dispose() => _house.Dispose();

    [Fact]
    public void The_player_reaches_every_place_where_tools_can_lie_once_its_furniture_is_open()
    {
        var spots = _house.Objects.Where(o => o.Tag.StartsWith("Spawn", StringComparison.Ordinal)).ToList();
        // While the furniture is closed, a tool in it may be seen from a few places only, through the gap beside a cupboard's door.
        foreach (var tool in new[] { "pfLockerKey", "pfPlayerTrapTool" })
            Assert.Empty(spots.Where(spot => spot.InParents<Animator>() != null && FreeViews(spot, tool).Count > 20).Select(spot => $"{Describe(spot)} {tool} {FreeViews(spot, tool).Count}"));

        // Expects the last parameter of each animator to be the one that opens it. Several spots
        // can lie in one piece of furniture, hence Distinct.
        foreach (var cover in spots.Select(spot => spot.InParents<Animator>()).OfType<Animator>().Distinct()) Switch(cover, cover.Params[^1].Name);
        _house.Run(3);
        var bed = _house.Place("playerBed");
        // One place is enough for a spot, but the same place must both have the view and be
        // reachable from the bed.
        Assert.Empty(spots.Where(spot => !FreeViews(spot).Exists(feet => Leads(_player, bed, feet))).Select(Describe));
    }

    [Fact]
    public void No_lamp_covers_the_flashlight_beside_the_bed()
    {
        var light = _house.Place("flashlightPlace") + new Vector3(0, 0.04f, 0);
        foreach (var feet in new[] { _house.Place("playerBed"), new Vector3(-4.8f, 3.3f, -5.2f), new Vector3(-5.3f, 3.3f, -5.3f) })
        {
            var eyes = feet + new Vector3(0, _eyeHeights[0], 0);
            // The ray ends 3 cm before the light, so that a hit means something in between and not
            // the flashlight itself.
            Assert.True(Physics.Ray(eyes, light - eyes, Vector3.Distance(eyes, light) - 0.03f, _hits) == 0, $"{_hits[0].Collider?.Name} from {feet}");
        }
    }

    [Fact]
    public void No_open_door_cuts_the_monster_off()
    {
        // The fixed seed repeats the same rounds, so a failure can be looked at again.
        var random = new Random(1);
        var (doors, goals, lair) = (Doors(), Waypoints(), _house.Place("monsterLair"));
        for (var round = 0; round < 20; round++)
        {
            var states = doors.ConvertAll(_ => new[] { "Close", "OpenInward", "OpenOut" }[random.Next(3)]);
            foreach (var (door, state) in doors.Zip(states)) Switch(door, state);
            _house.Run(1.5f);
            // This is lazy: the paths are searched when Any asks for them, and again for the
            // message. Both happen before the next round moves the doors.
            var lost = goals.Where(goal => !Leads(_monster, lair, goal.Transform.Position)).Select(Describe);
            Assert.True(!lost.Any(), $"{string.Join(", ", lost)} with {string.Join(", ", doors.Zip(states, (door, state) => $"{door.Object.Name} {state}"))}");
        }
    }

    /// <summary>If another way led there, players would run into the corner behind the basin, where the monster catches them.</summary>
    [Fact]
    public void The_hoard_of_the_rat_can_only_be_reached_past_the_rat()
    {
        var (hoard, door) = (_house.Place("ratHoard"), new Vector3(-3.6f, -3, -7.5f));
        var rat = _house.Objects.Single(o => o.Name == "RatLedge").Get<NavObstacle>()!;
        // The fixture has turned the rat's obstacle off, so the way must be free now. Without this
        // check, the last one would also pass if the hoard could not be reached at all.
        Assert.All([_monster, _player], walker => Assert.True(Leads(walker, door, hoard), walker.Agent));
        (rat.Enabled, rat.Carve) = (true, true);
        // The obstacle cuts its hole into the mesh while frames run, not at the moment it is
        // enabled.
        _house.Run(1.5f);
        Assert.False(Leads(_player, door, hoard));
    }

    [Fact]
    public void The_monster_walks_a_minute_without_standing_still()
    {
        foreach (var door in Doors()) Switch(door, "OpenOut");
        var agent = Assets.Get<Template>("Embeded/World/Monster/pfMonster")!.Create().Get<NavAgent>()!;
        agent.Warp(_house.Place("monsterLair"));
        var goals = Waypoints();
        var random = new Random(1);
        var (walked, visited) = (0f, 0);
        for (var second = 0; second < 60; second++)
        {
            // Arrival is checked once a second, within 0.3 m. The counter goes up when a new goal
            // is given out.
            if (Vector3.Distance(agent.Transform.Position, agent.Destination) < 0.3f) (agent.Destination, visited) = (goals[random.Next(goals.Count)].Transform.Position, visited + 1);
            var before = agent.Transform.Position;
            _house.Run(1);
            // This is the straight line between two seconds, so a way around a corner counts as
            // shorter than it was.
            var way = Vector3.Distance(before, agent.Transform.Position);
            Assert.True(way > 0.2f, $"stands at {before} on its way to {agent.Destination}");
            walked += way;
        }
        // More than 60 m in 60 seconds means an average above 1 m/s, which is stricter than the
        // 0.2 m demanded of each second.
        Assert.True(visited > 3 && walked > 60, $"{visited} waypoints, {walked} m");
    }

    /// <summary>
    /// Besides finding the doors, this turns their obstacles on again, which the fixture had
    /// disabled. Otherwise an open door would not stand in anyone's way.
    /// </summary>
    private List<Animator> Doors()
    {
        var doors = _house.Objects.Where(o => o.Parent?.Parent?.Name == "Ways").Select(o => o.Get<Animator>()).OfType<Animator>().ToList();
        foreach (var door in doors) door.Object.InChildren<NavObstacle>()!.Enabled = true;
        return doors;
    }

    private List<SceneObject> Waypoints() => [.. _house.Objects.Where(o => o.Name.StartsWith("Waypoint", StringComparison.Ordinal))];

    /// <summary>
    /// The parameter with this name becomes true and the others false, so no two states are set
    /// together. A name that matches none clears them all.
    /// </summary>
    private static void Switch(Animator animator, string state)
    {
        foreach (var param in animator.Params) animator.SetBool(param.Name, param.Name == state);
    }

    /// <summary>
    /// A path may be found that ends short of its target, so the status has to be complete as well.
    /// </summary>
    private bool Leads(NavFilter walker, Vector3 from, Vector3 to) => Nav.Path(from, to, walker, _path) && _path.Status == PathStatus.Complete;

    /// <summary>The places from which the player, standing or crouching, would see a small tool that lies there.</summary>
    private List<Vector3> FreeViews(SceneObject spot, string toolName = "pfLockerKey")
    {
        var tool = Assets.Get<Template>("Embeded/World/Tool/" + toolName)!.Create(spot.Transform);
        // Raised by half its height, the tool rests on the spot instead of being sunk into it. The
        // middle is read after that, since the rays aim at it.
        tool.Transform.LocalPosition = new Vector3(0, tool.InChildren<Renderer>()!.Bounds.Size.Y / 2, 0);
        var middle = tool.Transform.Position;
        var free = Around(middle).Where(feet => Array.Exists(_eyeHeights, height => Hits(feet + new Vector3(0, height, 0)))).ToList();
        // Removed at once, as a tool left behind could cover the one that the next call creates.
        EngineObject.DestroyNow(tool);
        return free;

        // The first thing hit must be the tool, so a door or a shelf in between makes the view
        // fail, and so does a distance above Reach.
        bool Hits(Vector3 eyes) => Physics.Ray(eyes, Vector3.Normalize(middle - eyes), Reach, _hits) > 0 && _hits[0].Object == tool;
    }

    private static IEnumerable<Vector3> Around(Vector3 thing)
    {
        // Takes the highest floor below the thing, with 0.1 to spare. A thing at 1.0 belongs to
        // floor 0, and one at 3.25 to floor 3.3, because 3.35 is above it.
        var floor = _floors.Last(height => height < thing.Y + 0.1f);
        for (var x = -2.5f; x <= 2.5f; x += 0.25f)
        {
            for (var z = -2.5f; z <= 2.5f; z += 0.25f)
            {
                // Points with no walkable ground for the player within 0.1 m, such as those inside
                // walls, are left out.
                if (Nav.Nearest(new Vector3(thing.X + x, floor, thing.Z + z), 0.1f, _player, out var feet)) yield return feet;
            }
        }
    }

    private static string Describe(SceneObject o) => $"{o.Parent?.Parent?.Name}/{o.Parent?.Name}/{o.Name} at {o.Transform.Position}";
}
