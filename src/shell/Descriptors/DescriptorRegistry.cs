/*
 * Holds the game data in one shared instance: a list of single records searched by type, and typed
 * collections found by name. A collection has to be created under its name before a loader can
 * fill it or RequireCollection can return it. Clear drops the collections themselves, not only
 * their records, so they must be created again before the next load.
 */
namespace Noxel.Descriptor;

/// <summary>All game data that the server sent: single records, at most one of a class, and collections by name.</summary>
public sealed class DescriptorRegistry
{
    private readonly List<object> _singleDescriptors = [];
    private readonly OrderedDictionary<string, IDescriptorCollection> _collections = [];

    public static DescriptorRegistry Instance { get; } = new();

    public void AddSingleDescriptor(object descriptor)
    {
        ArgumentNullException.ThrowIfNull(descriptor);
        // The check goes by runtime type and also matches subclasses. With a derived record
        // stored, adding one of its base class throws; in the opposite order both are accepted,
        // and a lookup by the base class returns the one added first.
        if (ContainsSingleDescriptor(descriptor.GetType()))
            throw new ArgumentException($"descriptor {descriptor.GetType().Name} already added");
        _singleDescriptors.Add(descriptor);
    }

    /// <summary>Finds the record of this class or of a class derived from it.</summary>
    public object? GetSingleDescriptor(Type type) => _singleDescriptors.Find(type.IsInstanceOfType);

    public T? GetSingleDescriptor<T>() where T : class => (T?)GetSingleDescriptor(typeof(T));

    public T RequireSingleDescriptor<T>() where T : class =>
        GetSingleDescriptor<T>() ?? throw new KeyNotFoundException($"descriptor {typeof(T).Name} not found");

    public bool ContainsSingleDescriptor(Type type) => GetSingleDescriptor(type) != null;

    public bool ContainsSingleDescriptor<T>() where T : class => ContainsSingleDescriptor(typeof(T));

    public void ClearSingleDescriptors() => _singleDescriptors.Clear();

    public void CreateCollection<T>(string name) where T : class => CreateCollection(name, typeof(T));

    /// <summary>
    /// The record class is known only at run time, so the closed generic type is built by
    /// reflection and its constructor gets the name. A name already in use throws.
    /// </summary>
    public void CreateCollection(string name, Type record) =>
        _collections.Add(name, (IDescriptorCollection)Activator.CreateInstance(typeof(DescriptorCollection<>).MakeGenericType(record), name)!);

    public IDescriptorCollection? GetCollection(string name) => _collections.GetValueOrDefault(name);

    public bool ContainsCollection(string name) => _collections.ContainsKey(name);

    /// <summary>
    /// T must be the class given at creation, or the cast throws.
    /// </summary>
    public DescriptorCollection<T> RequireCollection<T>(string name) where T : class =>
        (DescriptorCollection<T>)(GetCollection(name) ?? throw new KeyNotFoundException($"Collection with name={name} not found."));

    public void Clear()
    {
        ClearSingleDescriptors();
        _collections.Clear();
    }
}
