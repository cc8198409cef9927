using System.Collections;

namespace Noxel.Descriptor;

/// <summary>Game data of one kind by id, in the order of the XML text. When the data are loaded again, the collection stays the same object.</summary>
public sealed class DescriptorCollection<T>(string name) : IDescriptorCollection, IEnumerable<T> where T : class
{
    private readonly OrderedDictionary<string, T> _records = [];

    public string Name { get; } = name;
    public int Size => _records.Count;

    /// <summary>A new list at each call.</summary>
    public List<T> Values => [.. _records.Values];

    public bool Contains(string id) => _records.ContainsKey(id);

    public T? Get(string id) => _records.GetValueOrDefault(id);

    public T Require(string id) =>
        Get(id) ?? throw new KeyNotFoundException($"Descriptor with id={id} of collection={Name} not found");

    public void Put(string id, T record)
    {
        if (!_records.TryAdd(id, record))
            throw new ArgumentException($"Descriptor with id={id} in collection={Name} already exists");
    }

    public void PutAll(IReadOnlyDictionary<string, T> records)
    {
        foreach (var (id, record) in records) Put(id, record);
    }

    void IDescriptorCollection.PutAll(IReadOnlyDictionary<string, object> records)
    {
        foreach (var (id, record) in records) Put(id, (T)record);
    }

    public void Clear() => _records.Clear();

    public IEnumerator<T> GetEnumerator() => _records.Values.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
