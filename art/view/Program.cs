/*
 * Shows one template or model, lights it if it has no lamp of its own, and saves a PNG for each
 * shot. The arguments are sorted by their prefixes: size, dark, with and frugal change the scene
 * or the renderer, and the rest are read as shots. Without shots, Stage.Around supplies two. One
 * eye with a torch is then moved from shot to shot. The single word "sketches" hands the host to
 * Sketches instead.
 */
using System.Globalization;

namespace Noxel.Art;

/// <summary>Takes pictures of content with the game's own renderer.</summary>
internal static class Program
{
    // Enough frames for textures to load and for lamps to reach their brightness.
    private const int FramesBefore = 5;

    private static int Main(string[] arguments)
    {
        if (arguments.Length == 0)
        {
            System.Console.Error.WriteLine("art/view <template or model> [name:eye:target[:torch]]... [with:<template>:place[:turn[:clip:share]]]... [dark:<lamp or room>]... [size:1920x1080] [frugal]");
            return 1;
        }
        var size = (arguments.FirstOrDefault(argument => argument.StartsWith("size:", StringComparison.Ordinal)) ?? "size:1280x720")[5..].Split('x');
        var (width, height) = (int.Parse(size[0], CultureInfo.InvariantCulture), int.Parse(size[1], CultureInfo.InvariantCulture));
        using var window = RaylibWindow.Open("pictures", width, height);
        var frugal = arguments.Contains("frugal");
        var draw = new RaylibDraw(frugal) { Scale = frugal ? 0.7f : 2 };
        var screen = new HeadlessInput { Window = { Width = width, Height = height } };
        using var host = new EngineHost(new HostOptions { Level = HouseRules.Level, Draw = draw, Input = screen, DataFolder = Directory.CreateTempSubdirectory("art-view").FullName });
        if (arguments[0] == "sketches")
        {
            Sketches.Draw(host, draw);
            return 0;
        }
        var thing = Stage.Show("Embeded/" + arguments[0]);
        var bounds = Stage.BoundsOf(thing);
        if (thing.InChildren<Light>() == null) Stage.LightUp(bounds);
        // Comes after the check for lamps, so a thing whose lamps are all put out stays dark
        // instead of getting studio light. A name that is not found stops the program.
        foreach (var name in arguments.Where(argument => argument.StartsWith("dark:", StringComparison.Ordinal)))
            foreach (var lamp in thing.GetChildByPattern(name[5..])?.AllInChildren<Light>() ?? throw new ArgumentException($"There is no {name[5..]}.")) lamp.Object.Active = false;
        // Guests come after the bounds were taken, so the automatic shots stay framed on the first
        // thing alone.
        foreach (var guest in arguments.Where(argument => argument.StartsWith("with:", StringComparison.Ordinal))) Guest.Invite(guest);
        // Whatever has no known prefix counts as a shot, so a mistyped option with fewer than
        // three parts ends in the FormatException of Shot.Read.
        var shots = arguments.Skip(1).Where(argument => argument.Split(':')[0] is not ("with" or "dark" or "size" or "frugal")).Select(Shot.Read).ToList();
        if (shots.Count == 0) shots.AddRange(Stage.Around(bounds));

        var (eye, torch) = Eye();
        foreach (var shot in shots)
        {
            eye.Transform.Position = shot.Eye;
            eye.Transform.LookAt(shot.Target);
            eye.Fov = shot.Fov;
            torch.Enabled = shot.Torch;
            for (var i = 0; i < FramesBefore; i++) host.Frame();
            // Only the last part of the name is kept: World/Monster/pfMonster with the shot
            // "front" gives art/build/pfMonster-front.png.
            var file = Path.Combine("art", "build", $"{Path.GetFileName(arguments[0])}-{shot.Name}.png");
            draw.NextPicture = picture => File.WriteAllBytes(file, picture.Png());
            host.Frame();
            System.Console.WriteLine($"{file}: {draw.Calls} draw calls, {draw.Triangles} triangles");
        }
        return 0;
    }

    private static (Camera Eye, Light Torch) Eye()
    {
        var eye = new SceneObject("Eye").Add<Camera>();
        eye.Main = true;
        var torch = new SceneObject("Torch").Add<Light>();
        torch.Transform.SetParent(eye.Transform, false);
        torch.Transform.LocalPosition = new Vector3(0.22f, -0.24f, 0.12f);
        // The torch hangs beside and below the eye, so it is turned to meet the line of sight 5
        // ahead: its direction is (-0.22, 0.24, 4.88).
        torch.Transform.LocalRotation = Angles.Look(new Vector3(0, 0, 5) - torch.Transform.LocalPosition);
        (torch.Kind, torch.Shadow, torch.Range, torch.Angle) = (LightKind.Spot, true, 30, 57);
        (torch.Color, torch.Intensity) = (new Rgba(1, 0.92f, 0.76f), 5);
        return (eye, torch);
    }
}
