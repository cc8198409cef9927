/*
 * Measures a frame, a physics step and a ray cast in a generated house full of activity, or in an
 * empty scene for comparison. Build fills the scene, and the two private components then give each
 * frame its work: Busy turns its object, and Patrol sends a walker from waypoint to waypoint. Each
 * Frame call advances the same scene, so the walkers go on from where the last call left them.
 */
using BenchmarkDotNet.Attributes;
using Engine.Tests.Navigation;

namespace Benchmarks.Level;

/// <summary>
/// A whole level without a window: 15 rooms on three floors, 12 doors, 20 waypoints, 400 updating components,
/// 60 triggers and 8 walkers. The empty scene shows what a frame costs without all that.
/// </summary>
[MemoryDiagnoser]
public class LevelBenchmarks
{
    private readonly RayHit[] _hits = new RayHit[2];
    private EngineHost _host = null!;
    private int _count;

    [Params(false, true)]
    public bool House { get; set; }

    [GlobalSetup]
    public void Build()
    {
        _host = new EngineHost(new HostOptions { Level = HouseRules.Level, DataFolder = Directory.CreateTempSubdirectory("level").FullName, Seed = 1 });
        if (!House) return;
        var house = new GeneratedHouse();
        house.PutIntoScene();
        for (var i = 0; i < 400; i++) new SceneObject("busy").Add<Busy>();
        for (var i = 0; i < 60; i++)
        {
            var zone = new SceneObject("zone");
            // With 20 waypoints, the remainder puts three of the 60 triggers at each, one unit
            // above it.
            zone.Transform.Position = house.Waypoints[i % house.Waypoints.Count] + new Vector3(0, 1, 0);
            zone.Add<BoxCollider>().IsTrigger = true;
        }
        for (var i = 0; i < 8; i++)
        {
            var walker = new SceneObject("walker");
            walker.Add<CapsuleCollider>().Radius = 0.3f;
            var agent = walker.Add<NavAgent>();
            (agent.Agent, agent.Speed) = ("Monster", 2);
            agent.Warp(house.Waypoints[i]);
            walker.Add<Patrol>().Waypoints = house.Waypoints;
        }
        for (var i = 0; i < 100; i++) _host.Frame();
    }

    [GlobalCleanup]
    public void End() => _host.Dispose();

    [Benchmark, Limit(1)]
    public void Frame() => _host.Frame();

    /// <summary>A physics step without the work of the components. Most of its time goes to the triggers.</summary>
    [Benchmark, Limit(0.1)]
    public void Step() => PhysicsSystem.Current!.Step();

    /// <summary>
    /// The start moves through x = 1 to 17 with the count, so that successive calls do not repeat
    /// one ray. The buffer for two hits is reused, which keeps its allocation out of the
    /// measurement.
    /// </summary>
    [Benchmark, Limit(0.01)]
    public int Ray() => Physics.Ray(new Vector3(1 + _count++ % 17, 1.2f, 2), new Vector3(1, 0, 0.3f), 20, _hits);

    private sealed class Busy : SceneComponent
    {
        protected override void OnUpdate() => Transform.LocalEuler = new Vector3(0, Clock.Time * 40, 0);
    }

    private sealed class Patrol : SceneComponent
    {
        private int _goal;

        /// <summary>
        /// Must be filled before the first update, since OnUpdate takes a remainder by its Count.
        /// </summary>
        public List<Vector3> Waypoints { get; set; } = [];

        protected override void OnUpdate()
        {
            var agent = Object.Get<NavAgent>()!;
            // Steps of 7 reach all 20 waypoints before one repeats, as 7 and 20 share no factor:
            // 0, 7, 14, 1, 8 and so on.
            if (Vector3.Distance(Transform.Position, Waypoints[_goal % Waypoints.Count]) < 0.3f) _goal += 7;
            agent.Destination = Waypoints[_goal % Waypoints.Count];
        }
    }
}
