using System.Diagnostics;
using BenchmarkDotNet.Attributes;

namespace Benchmarks.Level;

/// <summary>What the monster thinks in one frame of a night in the shipped house: on its rounds, and while it hunts.</summary>
[MemoryDiagnoser]
public class MonsterBenchmarks
{
    private const int Minutes = 60;

    private Night _night = null!;
    private MonsterGameBrain _mind = null!;

    [Params(false, true)]
    public bool Hunting { get; set; }

    [GlobalSetup]
    public void BeginNight()
    {
        _night = new Night();
        var (player, monster) = (Night.Get<NoxelWorld>().Player!, Night.Get<MonsterService>().MonsterController);
        _mind = monster.Object.Get<MonsterGameBrain>()!;
        player.SetPosition(new Position(0, 40, 0));
        if (!Hunting) WatchRounds();
        _mind.Active = false;
        if (!Hunting) return;
        _night.Until(() =>
        {
            _mind.Tick();
            if (monster.IsPlayerSpotted()) return true;
            var ahead = monster.Transform.Position + monster.Transform.Forward * 5;
            if (Nav.Nearest(ahead, 0.3f, monster.NavFilter, out var floor)) player.SetPosition(new Position(floor.X, floor.Y, floor.Z));
            return false;
        });
    }

    [GlobalCleanup]
    public void End() => _night.Dispose();

    [Benchmark, Limit(0.1)]
    public void Think() => _mind.Tick();

    /// <summary>
    /// Measures each frame of an hour, since a median hides the few frames in which the monster chooses where to go. Its brain stays
    /// active, because the monster opens no doors without it; so it thinks twice in each frame. Pauses for garbage collection are
    /// subtracted, since the whole game causes them.
    /// </summary>
    private void WatchRounds()
    {
        var times = new double[Minutes * 60 * 50];
        for (var frame = 0; frame < times.Length; frame++)
        {
            _night.Host.Frame();
            var (start, collected) = (Stopwatch.GetTimestamp(), GC.GetTotalPauseDuration());
            _mind.Tick();
            times[frame] = (Stopwatch.GetElapsedTime(start) - GC.GetTotalPauseDuration() + collected).TotalMilliseconds;
        }
        Array.Sort(times);
        Console.WriteLine($"// {Minutes} minutes of rounds: median {times[times.Length / 2]:0.0000} ms, 999 of 1000 below {times[times.Length / 1000 * 999]:0.000} ms, worst {times[^1]:0.000} ms, {times.Count(time => time > 1)} above 1 ms");
    }
}
