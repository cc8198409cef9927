/*
 * Starts a local game server and a window, then runs the game in one of three ways chosen by the
 * first argument: "pace" measures it, "window" plays it in real time, and anything else obeys
 * lines from the standard input. All data lies in a new temporary folder, which is deleted once
 * the server has stopped. In the command mode Camera stands in for the renderer and passes on
 * frames only while Take makes a picture.
 */
using System.Globalization;
using GameServer;

namespace Noxel.Art;

/// <summary>The game, played by commands from the standard input.</summary>
internal static class Program
{
    private static int Main(string[] arguments)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        var folder = Directory.CreateTempSubdirectory("play").FullName;
        var serverFolder = Path.Combine(folder, "server");
        LogFile.Keep(Path.Combine(folder, "logs", "game.log"));
        var backstage = new Backstage(serverFolder);
        // Port 0 lets the system choose a free port, so the real address is known only from the
        // started server. The next line needs it, and therefore Main blocks here until the start
        // is done.
        var server = Task.Run(() => LocalGameServer.StartAsync(ServerOptions.Parse(arguments, out _) with { DataFolder = serverFolder, Port = 0, Clock = backstage })).Result;
        LocalConfigBootstrap.Complete = text => server.Secrets.Fill(text, server.Address);
        var size = (Environment.GetEnvironmentVariable("SIZE") ?? "1280x720").Split('x').Select(int.Parse).ToArray();
        using var window = RaylibWindow.Open("play", size[0], size[1]);
        if (arguments is ["pace", ..]) Pace.Measure(Path.Combine(folder, "game"), float.Parse(arguments.ElementAtOrDefault(1) ?? "3"));
        else if (arguments is ["window", ..]) RealGame.Play(Path.Combine(folder, "game"), int.Parse(arguments.ElementAtOrDefault(1) ?? "1"));
        else Obey(Path.Combine(folder, "game"), size, backstage);
        Task.Run(server.StopAsync).Wait();
        Directory.Delete(folder, recursive: true);
        return 0;
    }

    private static void Obey(string folder, int[] size, Backstage backstage)
    {
        var camera = new Camera();
        var hands = new HeadlessInput { Window = { Width = size[0], Height = size[1] } };
        var ear = new Ear();
        using var host = new EngineHost(new HostOptions { Level = HouseRules.Level, Draw = camera, Sound = ear, Input = hands, DataFolder = folder, Seed = 1 });
        Scenes.Load(GameApplication.SCENE_NAME);
        // Obeys one line at a time until the input ends or the line is "end".
        var player = new Hands(host, hands, camera, ear, backstage);
        while (System.Console.ReadLine() is { } line && line != "end") player.Do(line);
        AppContext.Clear();
    }
}

/// <summary>Draws only the frames of which pictures are taken, so that the rest of a game runs fast.</summary>
internal sealed class Camera : IDrawBackend
{
    // With FRUGAL set, the game decides as usual whether this machine gets simpler graphics; without it, the pictures show the full ones.
    private readonly RaylibDraw _draw = new(Environment.GetEnvironmentVariable("FRUGAL") is null ? false : null) { Scale = Environment.GetEnvironmentVariable("SCALE") is { } s ? float.Parse(s) : null };

    public bool On { get; set; }

    /// <summary>
    /// Draws three frames before the one that is kept, since the renderer has seen none of those
    /// skipped before. With 0.001 for each of the four frames, the game hardly moves on meanwhile.
    /// </summary>
    public void Take(EngineHost host, string file)
    {
        On = true;
        for (var i = 0; i < 3; i++) host.Frame(0.001);
        _draw.NextPicture = picture => File.WriteAllBytes(file, picture.Png());
        host.Frame(0.001);
        On = false;
    }

    public void Draw(FrameView view)
    {
        if (On) _draw.Draw(view);
    }
}
