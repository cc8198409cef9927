using BenchmarkDotNet.Attributes;

namespace Benchmarks.Level;

/// <summary>A frame of a night in the shipped house, with the monster on its rounds or without it.</summary>
[MemoryDiagnoser]
public class HouseBenchmarks
{
    private Night _night = null!;

    [Params(false, true)]
    public bool Monster { get; set; }

    [GlobalSetup]
    public void BeginNight()
    {
        _night = new Night();
        Night.Get<MonsterService>().MonsterEnabled = Monster;
        Night.Get<SnapshotAutosaveProducer>().AutosaveEnabled = false;
        for (var i = 0; i < 500; i++) _night.Host.Frame();
        Console.WriteLine($"// {Night.Get<NoxelWorld>().Controllers.Count} live objects");
    }

    [GlobalCleanup]
    public void End() => _night.Dispose();

    [Benchmark, Limit(1)]
    public void Frame() => _night.Host.Frame();
}
