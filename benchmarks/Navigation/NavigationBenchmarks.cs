using BenchmarkDotNet.Attributes;
using Engine.Tests;
using Engine.Tests.Navigation;

namespace Benchmarks.Navigation;

/// <summary>A house of 15 rooms on three floors, with 12 doors and 20 places to walk to.</summary>
[MemoryDiagnoser]
public class NavigationBenchmarks
{
    private readonly NavPath _path = new();
    private readonly NavFilter _monster = new() { Agent = "Monster" };
    private GeneratedHouse _house = null!;
    private SceneObject _root = null!;
    private EngineHost _host = null!;
    private List<NavObstacle> _doors = null!;
    private NavAgent _player = null!;
    private int _count;

    [GlobalSetup]
    public void Build()
    {
        _host = new EngineHost(new HostOptions { Level = TestRules.Level, DataFolder = Directory.CreateTempSubdirectory("navigation").FullName });
        _house = new GeneratedHouse();
        _root = _house.PutIntoScene();
        _doors = _root.AllInChildren<NavObstacle>();
        _player = new SceneObject("Player").Add<NavAgent>();
        _player.Warp(_house.Waypoints[0]);
    }

    [GlobalCleanup]
    public void End() => _host.Dispose();

    [Benchmark(Baseline = true), Limit(0.1)]
    public bool Path()
    {
        var points = _house.Waypoints;
        _count++;
        return Nav.Path(points[_count % points.Count], points[_count * 7 % points.Count], _monster, _path);
    }

    [Benchmark, Limit(0.1)]
    public bool Nearest() => Nav.Nearest(new Vector3(_count++ % 190 / 10f, 0.2f, _count % 120 / 10f), 1, _monster, out _);

    /// <summary>One physics step of a player who is pushed into a corner.</summary>
    [Benchmark]
    public void Hold()
    {
        _player.Transform.Position += new Vector3(-0.04f, 0, _count++ % 100 < 50 ? 0.03f : -0.03f);
        _player.Hold();
    }

    /// <summary>Opens or closes a door and updates both meshes that it blocks, as the next path would.</summary>
    [Benchmark, Limit(1)]
    public int DoorSwitch()
    {
        var door = _doors[_count++ % _doors.Count];
        door.Carve = !door.Carve;
        return NavigationSystem.Current!.MeshOf(TestRules.Monster)!.Version + NavigationSystem.Current.MeshOf(TestRules.Humanoid)!.Version;
    }

    [Benchmark, Limit(200)]
    public void BuildAllMeshes() => _root.GetAll<NavSurface>().ForEach(surface => surface.Build());
}
