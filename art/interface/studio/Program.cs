/*
 * Saves one picture per scene of Scenes.All in art/build/studio, with a headless input instead of
 * a player. Main gives each scene a root and a camera, lets its builder fill it through Scene,
 * runs a few frames, has the next one saved and destroys the root before the next scene starts.
 * The lamps and templates that Scene adds hang below Root, so destroying Root clears them away;
 * the static Lighting values outlive it and are set anew for each scene.
 */
namespace Noxel.Art;

/// <summary>Takes the pictures of all scenes, or of those named as arguments, with the game's own renderer.</summary>
internal static class Program
{
    private const int Size = 1024;
    private const int FramesBefore = 6;

    private static void Main(string[] arguments)
    {
        var folder = Path.Combine("art", "build", "studio");
        Directory.CreateDirectory(folder);
        using var window = RaylibWindow.Open("pictures", Size, Size);
        var draw = new RaylibDraw { Scale = 2 };
        var screen = new HeadlessInput { Window = { Width = Size, Height = Size } };
        using var host = new EngineHost(new HostOptions { Level = HouseRules.Level, Draw = draw, Input = screen, DataFolder = Directory.CreateTempSubdirectory("studio").FullName });
        foreach (var (name, build) in Scenes.All)
        {
            // An argument is the beginning of a name, and case counts: "txWall" takes the four
            // wall pictures.
            if (arguments.Length > 0 && !arguments.Any(wanted => name.StartsWith(wanted, StringComparison.Ordinal))) continue;
            // House in Scenes raises the fog, and without this reset the pictures after it would
            // be foggy too.
            Lighting.Ambient = new Rgba(.022f, .022f, .026f);
            Lighting.FogDensity = 0;
            var root = new SceneObject(name);
            var eye = new SceneObject("Eye").Add<Camera>();
            eye.Transform.SetParent(root.Transform, false);
            eye.Main = true;
            eye.Object.Add<PostLayer>();
            eye.Object.Add<PostVolume>().Profile = new PostProfile { Grain = 0, Vignette = .35f, Exposure = 1.5f };
            build(new Scene(root, eye));
            for (var i = 0; i < FramesBefore; i++) host.Frame();
            // Set before the last frame, because the picture comes from the frame drawn next.
            draw.NextPicture = picture => File.WriteAllBytes(Path.Combine(folder, name + ".png"), picture.Png());
            host.Frame();
            System.Console.WriteLine(name);
            EngineObject.DestroyNow(root);
        }
    }
}

/// <summary>A scene to photograph: all its objects are below Root, and Eye is the camera.</summary>
internal sealed record Scene(SceneObject Root, Camera Eye)
{
    /// <summary>
    /// Replaces the whole profile, so the vignette also goes from Main's .35 to .5.
    /// </summary>
    public void Expose(float exposure) => Eye.Object.Get<PostVolume>()!.Profile = new PostProfile { Grain = 0, Vignette = .5f, Exposure = exposure };

    public void Look(Vector3 from, Vector3 at, float fov = 30)
    {
        Eye.Transform.Position = from;
        Eye.Transform.LookAt(at);
        Eye.Fov = fov;
    }

    public Light Lamp(Vector3 at, Rgba color, float intensity, float range = 6)
    {
        var lamp = new SceneObject("Lamp").Add<Light>();
        lamp.Transform.SetParent(Root.Transform, false);
        lamp.Transform.Position = at;
        (lamp.Color, lamp.Intensity, lamp.Range) = (color, intensity, range);
        return lamp;
    }

    /// <summary>The scene's only lamp that throws shadows.</summary>
    public void Spot(Vector3 at, Vector3 target, Rgba color, float intensity, float angle = 60)
    {
        var lamp = Lamp(at, color, intensity, 12);
        (lamp.Kind, lamp.Shadow, lamp.Angle) = (LightKind.Spot, true, angle);
        lamp.Transform.LookAt(target);
    }

    /// <summary>
    /// The turn is in degrees about the vertical axis; the template's own position, rotation and
    /// scale are overwritten.
    /// </summary>
    public SceneObject Put(string name, Vector3 at, float turn = 0, float scale = 1)
    {
        var thing = Stage.Show("Embeded/" + name);
        thing.Transform.SetParent(Root.Transform, false);
        (thing.Transform.Position, thing.Transform.Euler, thing.Transform.LocalScale) = (at, new Vector3(0, turn, 0), new Vector3(scale));
        return thing;
    }
}
