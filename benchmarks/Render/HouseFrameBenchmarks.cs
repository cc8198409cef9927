/*
 * Compares a full engine frame with BareLoop, which draws the same view and serves as the
 * baseline. OpenHouse builds the house, puts a camera into its hall and runs frames until there is
 * a finished frame to hand to the bare loop. The window comes first and is closed last, since
 * drawing needs its graphics context.
 */
using BenchmarkDotNet.Attributes;

namespace Benchmarks.Render;

/// <summary>The time of a frame in the hall, against a bare loop that draws the same meshes. Needs a screen: run it under xvfb-run where there is none.</summary>
[MemoryDiagnoser]
public class HouseFrameBenchmarks
{
    private RaylibWindow _window = null!;
    private RaylibDraw _draw = null!;
    private EngineHost _host = null!;
    private BareLoop _bare = null!;

    [GlobalSetup]
    public void OpenHouse()
    {
        _window = RaylibWindow.Open("benchmark");
        _draw = new RaylibDraw(frugal: false);
        _host = new EngineHost(new HostOptions
        {
            Level = HouseRules.Level, Draw = _draw, ContentFolder = ContentFolder.Find(), DataFolder = Directory.CreateTempSubdirectory("render").FullName,
        });
        var house = Assets.Get<Template>("Embeded/World/House/pfHouse")!.Create();
        var room = house.AllInChildren<RoomShape>().First(room => room.Name == "Hall");
        // Moves the corners of the room's first area by the room's position. The eye then stands
        // one unit inside one corner, 1.6 above the floor, and looks towards the opposite corner.
        var (from, to) = (room.Areas[0].Min + room.Transform.Position, room.Areas[0].Max + room.Transform.Position);
        var eye = new SceneObject("Eye").Add<Camera>();
        eye.Main = true;
        eye.Transform.Position = new Vector3(from.X + 1, from.Y + 1.6f, from.Z + 1);
        eye.Transform.LookAt(new Vector3(to.X - 1, from.Y + 1.2f, to.Z - 1));
        for (var i = 0; i < 100; i++) _host.Frame();
        Console.WriteLine($"// {_draw.Calls} draw calls, {_draw.Triangles} triangles, {Environment.WorkingSet >> 20} MB in all");
        // Has to follow the frames above, because it takes its camera, items and textures from
        // what they left behind.
        _bare = new BareLoop(FrameView.Next!, _draw.Store);
    }

    [GlobalCleanup]
    public void Close()
    {
        _host.Dispose();
        _window.Dispose();
    }

    [Benchmark(Baseline = true)]
    public void BareLoop() => _bare.Draw();

    [Benchmark]
    public void Frame() => _host.Frame();
}
