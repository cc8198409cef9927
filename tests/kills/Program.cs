/*
 * Plays many games in child processes, kills each at a random moment, and checks that the saved
 * game which the next one offers is one that the server could hold. Main shares the wanted kills
 * among Devices that run in parallel; called with "play", the same assembly is the child and hands
 * over to Player.Play. A Device starts its games one after the other in one folder and reads their
 * output line by line, with the first word as the kind of message. Its list of possible saves
 * outlives each game and so ties one life to the next.
 */
using System.Diagnostics;
using System.Globalization;

namespace Noxel.Kills;

internal static class Program
{
    private static async Task<int> Main(string[] arguments)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        if (arguments is ["play", var folder, var seed]) return Player.Play(folder, int.Parse(seed));
        var kills = arguments.Length > 0 ? int.Parse(arguments[0]) : 200;
        var lanes = arguments.Length > 1 ? int.Parse(arguments[1]) : Environment.ProcessorCount / 2;
        // The first kills % lanes devices take one kill more, so that the shares add up: 10 kills
        // in 4 lanes are 3, 3, 2 and 2.
        var devices = Enumerable.Range(0, lanes).Select(number => new Device(number, kills / lanes + (number < kills % lanes ? 1 : 0))).ToArray();
        await Task.WhenAll(devices.Select(device => Task.Run(device.Use)));
        int Sum(Func<Device, int> count) => devices.Sum(count);
        var faults = Sum(device => device.Faults);
        System.Console.WriteLine($"{Sum(device => device.Kills)} kills, {Sum(device => device.Saves)} games saved, {Sum(device => device.Resumed)} taken up again, {faults} faults");
        return faults == 0 ? 0 : 1;
    }
}

/// <summary>One machine on which the game is played and killed again and again, as if the power failed.</summary>
internal sealed class Device(int number, int kills)
{
    private static readonly TimeSpan _patience = TimeSpan.FromMinutes(3);

    private readonly Random _random = new(number);

    /// <summary>The saved games that the server may hold now: the last one that it has confirmed, and those sent after it.</summary>
    private readonly List<string> _possible = [Player.Nothing];

    public int Kills { get; private set; }
    public int Saves { get; private set; }
    public int Resumed { get; private set; }
    public int Faults { get; private set; }

    /// <summary>
    /// The folder is kept between games, so that each one finds what the killed one before it has
    /// left.
    /// </summary>
    public void Use()
    {
        var folder = Directory.CreateTempSubdirectory("kills").FullName;
        while (Kills < kills) PlayOnce(folder);
        Directory.Delete(folder, recursive: true);
    }

    private void PlayOnce(string folder)
    {
        var (life, says) = (_random.Next(), new List<string>());
        using var game = Process.Start(new ProcessStartInfo("dotnet", [typeof(Program).Assembly.Location, "play", folder, $"{life}"]) { RedirectStandardOutput = true })!;
        // The timer rests until Change gives it a due time, and a later Change replaces the
        // earlier one.
        using var fuse = new Timer(_ => game.Kill());
        // Some games are killed while they start or load.
        if (_random.Next(8) == 0) fuse.Change(_random.Next(4000), Timeout.Infinite);
        else fuse.Change(_patience, Timeout.InfiniteTimeSpan);
        var (playing, watch) = (false, Stopwatch.StartNew());
        while (game.StandardOutput.ReadLine() is { } line)
        {
            says.Add(line);
            var words = line.Split(' ', 2);
            // The offer must be checked before the list is cleared for it.
            if (words[0] == Player.Offers && !_possible.Contains(words[1]))
                Report(life, $"offers {words[1]}, but the server could only hold {string.Join(" or ", _possible)}", says);
            if (words[0] == Player.Offers) _possible.Clear();
            // The list keeps the order of sending. With A, B and C in it, a confirmation of B
            // drops only A; a name that isn't found gives -1, and nothing is dropped.
            if (words[0] is Player.Offers or Player.Sends) _possible.Add(words[1]);
            // The server saves games in the order in which they are sent. Those after the confirmed one may be on their way already.
            if (words[0] == Player.Saved) _possible.RemoveRange(0, Math.Max(0, _possible.FindLastIndex(name => name.StartsWith(words[1], StringComparison.Ordinal))));
            if (words[0] == Player.Saved) Saves++;
            if (words[0] == Player.Resumed) Resumed++;
            if (words[0] == Player.Fails || line.Contains("[ERROR]", StringComparison.Ordinal)) Report(life, line, says);
            if (playing || words[0] != Player.Plays) continue;
            playing = true;
            fuse.Change(_random.Next(9000), Timeout.Infinite);
        }
        game.WaitForExit();
        // A game that never gets to play is killed after three minutes. Its output then closes,
        // the loop ends, and the elapsed time gives it away.
        if (watch.Elapsed >= _patience) Report(life, "does not get as far as playing", says);
        // A killed process ends with a code other than 0. A game that ends with 0 doesn't count,
        // and Use plays another.
        if (game.ExitCode != 0) Kills++;
    }

    private void Report(int life, string fault, List<string> says)
    {
        Faults++;
        System.Console.WriteLine($"Device {number}, life {life}, kill {Kills}: {fault}");
        foreach (var line in says.TakeLast(12)) System.Console.WriteLine("    " + line);
    }
}
