/*
 * Measures the time and memory that TransferObjectSerializer needs to write and read a tree of
 * records, with Json.NET doing the same work beside it. Setup builds the tree once and stores it
 * in both formats. The write benchmarks then reuse the tree and the read benchmarks the stored
 * results, so the preparation stays out of the figures.
 */
using BenchmarkDotNet.Attributes;
using Newtonsoft.Json;

namespace Benchmarks.Snapshot;

[TransferClass("b.thing")]
public class SavedThing
{
    [TransferField] public string Id { get; set; } = "";
    [TransferField] public string State { get; set; } = "CLOSED";
    [TransferField] public Vector3 Position { get; set; }
    [TransferField] public Quaternion Rotation { get; set; }
    [TransferField] public bool Active { get; set; }
    [TransferField] public int Count { get; set; }
    [TransferField] public List<string> Tags { get; set; } = [];
    [TransferField] public List<SavedThing> Parts { get; set; } = [];
}

/// <summary>Writes and reads about as many records as a saved game has, in comparison with JSON.</summary>
[MemoryDiagnoser]
public class TransferBenchmarks
{
    private SavedThing _tree = null!;
    private byte[] _bytes = null!;
    private string _json = null!;

    [GlobalSetup]
    public void Setup()
    {
        SerializationContext.ScanAliases();
        // Checked after the scan, so that an alias known by then is not registered a second time.
        if (!SerializationContext.HasAlias("u.v3")) SerializationContext.AddExternal<Vector3>("u.v3", new Vector3Serializer());
        if (!SerializationContext.HasAlias("u.qt")) SerializationContext.AddExternal<Quaternion>("u.qt", new QuaternionSerializer());
        _tree = new SavedThing();
        for (var i = 0; i < 200; i++)
        {
            var thing = Make(i);
            // Nine parts for each of 200 things: with the root that makes 1 + 200 + 1800 = 2001
            // records.
            for (var part = 1; part < 10; part++) thing.Parts.Add(Make(i * 10 + part));
            _tree.Parts.Add(thing);
        }
        _bytes = TransferObjectSerializer.SerializeObject(_tree);
        _json = JsonConvert.SerializeObject(_tree);
    }

    [Benchmark]
    public byte[] Write() => TransferObjectSerializer.SerializeObject(_tree);

    [Benchmark]
    public SavedThing? Read() => TransferObjectSerializer.DeserializeObject<SavedThing>(_bytes);

    [Benchmark]
    public string WriteJson() => JsonConvert.SerializeObject(_tree);

    [Benchmark]
    public SavedThing? ReadJson() => JsonConvert.DeserializeObject<SavedThing>(_json);

    /// <summary>
    /// Make(3) gives "thing-3" at (3, 0, 1), not active, with a count of 3. State keeps its
    /// default, and Parts stays empty until Setup fills it.
    /// </summary>
    private static SavedThing Make(int i) =>
        new() { Id = $"thing-{i}", Position = new Vector3(i, 0, 1), Rotation = Quaternion.Identity, Active = i % 2 == 0, Count = i, Tags = ["a", "b"] };
}
