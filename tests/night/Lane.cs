using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text.Json;

namespace Noxel.Night;

/// <summary>Plays one game after the other, each in a process of its own.</summary>
public static class Lane
{
    /// <summary>The program's argument for a game whose record is to be written.</summary>
    internal const string Record = "record";

    /// <summary>Real time after which a game counts as hung.</summary>
    private static readonly TimeSpan _patience = TimeSpan.FromMinutes(20);

    /// <param name="lastStart">Games that haven't begun by then aren't played. Null plays all.</param>
    public static List<GameRecord> PlayAll(IReadOnlyCollection<Order> orders, int atOnce, TimeSpan? lastStart = null)
    {
        var (records, night) = (new ConcurrentBag<GameRecord>(), Stopwatch.StartNew());
        Parallel.ForEach(Partitioner.Create(orders, EnumerablePartitionerOptions.NoBuffering), new ParallelOptions { MaxDegreeOfParallelism = atOnce }, order =>
        {
            if (!(night.Elapsed > lastStart)) records.Add(Play(order));
        });
        return [.. records.OrderBy(record => record.Order.Seed)];
    }

    private static GameRecord Play(Order order)
    {
        string[] arguments = [typeof(Lane).Assembly.Location, Record, .. order.ToString().Split(' '), $"{order.Minutes}"];
        using var game = Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        var errors = game.StandardError.ReadToEndAsync();
        using var fuse = new Timer(_ => game.Kill(), null, _patience, Timeout.InfiniteTimeSpan);
        var said = game.StandardOutput.ReadToEnd();
        game.WaitForExit();
        return game.ExitCode == 0
            ? JsonSerializer.Deserialize<GameRecord>(said)!
            : new GameRecord { Order = order, Stuck = $"the program ended with {game.ExitCode}: {errors.Result[^Math.Min(errors.Result.Length, 2000)..]}" };
    }
}
