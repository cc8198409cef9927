using System.Diagnostics;
using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;
using Noxel.Night;

namespace Benchmarks.Level;

/// <summary>Ten minutes of a game that a simulated player plays, from the program's start, on one core.</summary>
[SimpleJob(RunStrategy.Monitoring, launchCount: 1, warmupCount: 1, iterationCount: 5)]
public class PlayBenchmarks
{
    [GlobalSetup]
    public void KeepToOneCore()
    {
        if (OperatingSystem.IsLinux() || OperatingSystem.IsWindows()) Process.GetCurrentProcess().ProcessorAffinity = 1;
    }

    [Benchmark, Limit(10_000)]
    public GameRecord TenMinutes() => new Game(new Order(1, LevelDifficulty.NORMAL, Temper.Careful, Minutes: 10), static _ => { }, ContentFolder.Find()).Play();
}
