/*
 * Keeps the model instances themselves in a dictionary, so a change to a model shows without
 * another Set, and nothing outlives this object.
 */
namespace ZelkCommons.Repository;

/// <summary>The game doesn't use this class.</summary>
public class MemoryRepository<T> : IModelRepository<T> where T : class
{
    private readonly Dictionary<string, T?> _records = [];

    /// <summary>
    /// A new list on each call, so callers may delete records while going through it.
    /// </summary>
    public List<string> Keys => [.. _records.Keys];

    /// <summary>
    /// Null stands for an unknown id as well as for a stored null; Exists tells them apart.
    /// </summary>
    public T? Get(string id) => _records.GetValueOrDefault(id);

    public T Require(string id) => Get(id) ?? throw new NullReferenceException($"Object with id={id} not found");

    public bool Exists(string id) => _records.ContainsKey(id);

    public void Set(string id, T? model)
    {
        if (string.IsNullOrEmpty(id)) throw new NullReferenceException("id cannot be null or empty!");
        _records[id] = model;
    }

    public void Delete(string id) => _records.Remove(id);

    public void Clear() => _records.Clear();
}
