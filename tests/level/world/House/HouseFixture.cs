/*
 * Starts an engine host, creates the house in it and builds the navigation meshes, then offers
 * tests its objects, their places and a way to let time pass. The order in the constructor
 * matters: the host comes before the assets, and obstacles and links are set before the surfaces
 * are built from them.
 */
using System.Runtime.CompilerServices;

namespace Noxel.Tests.Level.World.House;

/// <summary>The shipped house with its navigation meshes, in a scene that isn't drawn.</summary>
public sealed class HouseFixture : IDisposable
{
    private readonly string _data = Directory.CreateTempSubdirectory("house-test").FullName;
    private readonly EngineHost _host;

    public HouseFixture()
    {
        _host = new EngineHost(new HostOptions { Level = HouseRules.Level, DataFolder = _data, ContentFolder = ContentFolder, Seed = 1 });
        House = Assets.Get<Template>("Embeded/World/House/pfHouse")!.Create();
        // The list is made once, so objects that a test creates later are not in it.
        Objects = [.. House.AllInChildren<Transform>(inactive: true).Select(transform => transform.Object)];
        // The meshes are built as if everything were open, and include passages where the player has to crouch.
        foreach (var obstacle in House.AllInChildren<NavObstacle>(inactive: true)) obstacle.Enabled = false;
        foreach (var link in House.AllInChildren<NavLink>(inactive: true)) link.Passable = true;
        foreach (var surface in Nav.Surfaces) surface.Build();
    }

    /// <summary>
    /// Found from the path of this source, so the working directory doesn't matter. Four steps up
    /// from the House folder lead out of the tests folder, to where content lies.
    /// </summary>
    public static string ContentFolder { get; } = Path.GetFullPath(Path.Combine(Here(), "../../../../content"));

    public SceneObject House { get; }
    public List<SceneObject> Objects { get; }

    /// <summary>
    /// Throws if the name is missing or occurs twice.
    /// </summary>
    public Vector3 Place(string name) => Objects.Single(o => o.Name == name).Transform.Position;

    /// <summary>
    /// Counts one frame for each 0.02 seconds, so 1.5 seconds take about 75 frames. A remaining
    /// fraction gets a whole frame.
    /// </summary>
    public void Run(float seconds)
    {
        for (var frames = seconds / 0.02f; frames > 0; frames--) _host.Frame();
    }

    public void Dispose()
    {
        // The host was given this folder and may have files open in it, so it has to go before the
        // folder does.
        _host.Dispose();
        Directory.Delete(_data, recursive: true);
    }

    private static string Here([CallerFilePath] string file = "") => Path.GetDirectoryName(file)!;
}
