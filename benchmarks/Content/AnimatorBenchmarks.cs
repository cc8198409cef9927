/*
 * Measures one host frame with 0 and with 100 animators; the difference is what the animators
 * cost. Start writes a small clip, an animator and a template into a temporary folder, opens a
 * host on it and creates the doors. End disposes of the host before it deletes the folder, which
 * also holds the host's data.
 */
using BenchmarkDotNet.Attributes;

namespace Benchmarks.Content;

/// <summary>Compares frames with 100 animators, most of them at rest, with empty frames.</summary>
[MemoryDiagnoser]
public class AnimatorBenchmarks
{
    private readonly string _folder = Directory.CreateTempSubdirectory("benchmark").FullName;
    private EngineHost _host = null!;

    [Params(0, 100)]
    public int Animators { get; set; }

    [GlobalSetup]
    public void Start()
    {
        Write("swing.clip.xml", """
            <clip length="1">
              <track path="Leaf" field="Rotation"><key t="0" v="0 0 0"/><key t="1" v="0 90 0"/></track>
              <track path="Leaf" field="Position"><key t="0" v="0 0 0"/><key t="1" v="1 0 0"/></track>
            </clip>
            """);
        Write("door.animator.xml", """
            <animator>
              <param name="Open"/><param name="Broken"/>
              <state name="close" clip="swing"/><state name="open" clip="swing"/><state name="walk" clip="swing" loop="true"/>
              <go from="close" to="open" when="Open"/><go from="open" to="close" when="!Open"/><go from="*" to="walk" when="Broken"/>
            </animator>
            """);
        Write("door.template.xml", """<object name="door"><Animator controller="door"/><object name="Leaf"/></object>""");
        _host = new EngineHost(new HostOptions { ContentFolder = _folder, DataFolder = Path.Combine(_folder, "data") });
        // Every tenth door is broken and loops in "walk": 10 of 100. The other 90 stay in "close",
        // as Open is not set.
        for (var i = 0; i < Animators; i++) Assets.Get<Template>("door")!.Create().Get<Animator>()!.SetBool("Broken", i % 10 == 0);
        // The condition never holds, so the host runs up to the limit of 2, and the clip of length
        // 1 has ended in the resting doors before measuring starts.
        _host.RunUntil(() => false, 2);
    }

    [GlobalCleanup]
    public void End()
    {
        _host.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Benchmark, Limit(0.5)]
    public void Frame() => _host.Frame();

    private void Write(string file, string text) => File.WriteAllText(Path.Combine(_folder, file), text);
}
