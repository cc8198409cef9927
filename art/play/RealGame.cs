/*
 * Lets a NightPlayer play one easy game through RealHands, while the host reads the display's
 * input and plays sound. Play queues PlayAndLeave and then runs the host, which returns after
 * App.Quit.
 */
using System.Diagnostics;
using Noxel.Night;

namespace Noxel.Art;

/// <summary>A whole game in real time, with the display's real input, and a picture of each thing that the simulated player begins to do.</summary>
internal static class RealGame
{
    public static void Play(string folder, int seed)
    {
        var draw = new RaylibDraw();
        using var hands = new RealHands();
        using var host = new EngineHost(new HostOptions { Level = HouseRules.Level, Draw = draw, Sound = new RaylibSound(), Input = new RaylibInput(), DataFolder = folder, Seed = seed });
        Scenes.Load(GameApplication.SCENE_NAME);
        var (pictures, time) = (0, Stopwatch.StartNew());
        var player = new NightPlayer(hands, Temper.Careful, seed, name =>
        {
            System.Console.WriteLine($"{time.Elapsed:mm\\:ss\\.f} {name}");
            // The number rises only when the picture is made. With seed 7, the third picture,
            // named "opens door", becomes 7-003-opens-door.png.
            draw.NextPicture = picture => File.WriteAllBytes($"art/build/play/{seed}-{++pictures:000}-{name.Replace(' ', '-')}.png", picture.Png());
        });
        MainQueue.Post(() => PlayAndLeave(player));
        host.Run();
        AppContext.Clear();
    }

    /// <summary>
    /// Catches everything, since no caller can await it, and quits in either case so that Run
    /// returns.
    /// </summary>
    private static async void PlayAndLeave(NightPlayer player)
    {
        try
        {
            await player.Play(LevelDifficulty.EASY);
            System.Console.WriteLine(player.Result);
        }
        catch (Exception error)
        {
            System.Console.WriteLine(error);
        }
        App.Quit();
    }
}
