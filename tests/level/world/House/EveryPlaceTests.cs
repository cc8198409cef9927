namespace Noxel.Tests.Level.World.House;

/// <summary>Tries each place in the shipped house where the player can stand. All doors are open, first to one side, then to the other.</summary>
public sealed class EveryPlaceTests(EveryPlaceTests.OpenHouse house) : IClassFixture<EveryPlaceTests.OpenHouse>
{
    /// <summary>The distance between the places, in metres.</summary>
    private const float Grid = 0.15f;

    /// <summary>Metres between player and monster, and how many metres more the monster may have to walk than the player.</summary>
    private const float Near = 4, Detour = 3;

    private static readonly NavFilter _human = new() { Agent = NavMeshService.HUMANOID_AGENT_NAME };

    private readonly NavPath _path = new();

    private static PlayerController Player => AppContext.Resolve<NoxelWorld>().Player!;
    private static MonsterController Monster => AppContext.Resolve<MonsterService>().MonsterController;

    [Fact]
    public void The_monster_hears_and_strikes_the_player_wherever_he_stands()
    {
        var starts = AppContext.Resolve<NoxelWorld>().Waypoints.ConvertAll(waypoint => waypoint.Transform.Position);
        TryPlaces(Grid, (at, _) =>
        {
            Player.SetPosition(new Position(at.X, at.Y, at.Z));
            Monster.Transform.Position = starts.Find(start => Vector3.Distance(start, at) > 4);
            if (!Monster.FindWayTo(at, _path)) return "no way leads there";
            for (var left = 2f; left > 0.2f; left -= 0.1f)
            {
                Monster.Transform.Position = PointBefore(_path.Corners, left);
                Monster.Transform.Rotation = Angles.Look((at - Monster.Transform.Position) with { Y = 0 });
                if (!Monster.CanAttack()) continue;
                Player.Dispatch(new PlayerFootstepsEvent(PlayerFootstepsEvent.SOUNDED, 1));
                return Monster.IsFootstepsHeard() ? null : "it doesn't hear his steps";
            }
            return "it comes and doesn't strike";
        });
    }

    [Fact]
    public void The_monster_hardly_walks_farther_than_the_player() => TryPlaces(Grid * 4, (at, places) =>
    {
        foreach (var start in places)
        {
            var straight = Vector3.Distance(start, at);
            if (straight > Near || !Nav.Nearest(start, 0.1f, Monster.NavFilter, out _)) continue;
            Monster.Transform.Position = start;
            var its = Monster.FindWayTo(at, _path) ? _path.Length() : float.PositiveInfinity;
            if (its > straight + Detour && Nav.Path(start, at, _human, _path) && _path.Length() is < Near and var his && its > his + Detour)
                return $"from {start} the player walks {his:0.0} m, it walks {its:0.0} m";
        }
        return null;
    });

    /// <summary>A corner stops the player in a quarter of all directions, a narrow gap in more than half of them.</summary>
    [Fact]
    public void No_gap_is_so_narrow_that_a_running_player_gets_stuck() => TryPlaces(Grid, (at, _) =>
        Enumerable.Range(0, 12).Count(hour => IsStopped(at, (hour * 30 + 7) * MathF.PI / 180)) > 6 ? "a narrow gap" : null);

    /// <summary>Whether somebody who runs in this direction is stopped. He slides along walls, as the player does.</summary>
    private static bool IsStopped(Vector3 start, float direction)
    {
        var step = new Vector3(MathF.Sin(direction), 0, MathF.Cos(direction)) * Grid;
        var (at, moved) = (start, 0f);
        for (var i = 0; i < 4; i++)
        {
            if (!Nav.Nearest(at + step, Grid * 2, _human, out var next)) return true;
            (at, moved) = (next, Vector3.Distance(at, next));
        }
        return moved < 0.02f && Vector3.Distance(start, at) < 0.2f;
    }

    /// <summary>The point on a path that is so many metres before its end.</summary>
    private static Vector3 PointBefore(IReadOnlyList<Vector3> way, float left)
    {
        for (var i = way.Count - 1; i > 0; i--)
        {
            var length = Vector3.Distance(way[i], way[i - 1]);
            if (length >= left) return Vector3.Lerp(way[i], way[i - 1], left / length);
            left -= length;
        }
        return way[0];
    }

    /// <param name="findFault">Called with each place and the list of all places. Returns the fault, or null.</param>
    private void TryPlaces(float grid, Func<Vector3, List<Vector3>, string?> findFault)
    {
        foreach (var side in new[] { -1, 1 })
        {
            house.OpenDoors(side);
            var places = FindPlaces(grid);
            var all = places.ConvertAll(place => place.At);
            var faults = places.Select(place => (place.Room, place.At, Fault: findFault(place.At, all))).Where(place => place.Fault != null)
                .GroupBy(place => place.Room).Select(room => $"{room.Key}, {room.Count()} places, the first at {room.First().At}: {room.First().Fault}").ToList();
            Assert.True(faults.Count == 0, string.Join('\n', faults));
        }
    }

    /// <summary>All places to which the player can walk from his bed.</summary>
    private List<(string Room, Vector3 At)> FindPlaces(float grid)
    {
        var places = new List<(string Room, Vector3 At)>();
        foreach (var room in AppContext.Resolve<NoxelWorld>().Object.AllInChildren<RoomPrefabModel>())
            foreach (var area in room.Object.Get<RoomShape>()!.Areas)
                for (var x = area.Min.X; x < area.Max.X; x += grid)
                    for (var z = area.Min.Z; z < area.Max.Z; z += grid)
                        if (Nav.Nearest(room.Transform.ToWorld(new Vector3(x, 0, z)), 0.1f, _human, out var at)
                            && Nav.Path(house.Bed, at, _human, _path) && _path.Status == PathStatus.Complete)
                            places.Add((room.RoomId, at));
        Assert.True(places.Select(place => place.Room).Distinct().Count() > 20, "The player doesn't get into all rooms");
        return places;
    }

    public sealed class OpenHouse : IDisposable
    {
        private readonly GameRun _run = new();

        public OpenHouse()
        {
            new HousePlayer(_run).BeginNight(LevelDifficulty.NORMAL);
            AppContext.Resolve<MonsterService>().MonsterEnabled = false;
            Monster.ExtendViewAngle();
            Bed = Player.Transform.Position;
            // The rotten floor is repaired, so that player and monster can walk over it.
            AppContext.Resolve<NoxelWorld>().GetStateObjectControllerById("pfFloorRepair")!.ObjectState = ObjectState.TOOL_APPLIED;
        }

        public Vector3 Bed { get; }

        /// <summary>Opens all doors as somebody does who comes from this side.</summary>
        public void OpenDoors(int side)
        {
            var doors = AppContext.Resolve<NoxelWorld>().GetControllers<DoorController>();
            foreach (var door in doors) door.Close(needDispatchNoizeLevel: false);
            _run.Frames(60);
            foreach (var door in doors)
            {
                var opener = door.Transform.ToWorld(new Vector3(side, 0, 0));
                door.Blocked = false;
                door.Open(new Position(opener.X, opener.Y, opener.Z));
            }
            _run.Frames(60);
        }

        public void Dispose() => _run.Dispose();
    }
}
