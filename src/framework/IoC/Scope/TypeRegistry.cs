/*
 * Stores registrations by lookup type and then by key; ScopeResolver turns them into bindings. The
 * registry outlives the scopes entered over it, so the same registrations serve each new entry.
 * Lists are returned as copies, which callers can loop over while new registrations arrive.
 */
namespace IoC.Scope;

/// <summary>The registrations of one scope, in the order in which they were made.</summary>
public sealed class TypeRegistry(ScopeType scope)
{
    private readonly OrderedDictionary<Type, OrderedDictionary<string, TypeInfo>> _typeInfos = [];

    public ScopeType Scope { get; } = scope;

    /// <summary>A copy: building an instance may add registrations.</summary>
    public List<Type> Types => [.. _typeInfos.Keys];

    public void RegisterType(TypeInfo info)
    {
        // Add throws when the type already has this key. The wrapper adds the registration to the
        // message; to replace one on purpose, use OverrideType.
        try
        {
            KeysOf(info).Add(info.LookupKey, info);
        }
        catch (ArgumentException error)
        {
            throw new IoCException("Register type failed. " + info, error);
        }
    }

    /// <summary>
    /// Also works when nothing was registered before; it then simply adds. A replaced entry keeps
    /// its place in the order.
    /// </summary>
    public void OverrideType(TypeInfo info) => KeysOf(info)[info.LookupKey] = info;

    public List<TypeInfo>? GetTypeInfos(Type type) => _typeInfos.TryGetValue(type, out var keys) ? [.. keys.Values] : null;

    public List<TypeInfo> RequireTypeInfos(Type type) =>
        GetTypeInfos(type) ?? throw new NullReferenceException($"Info of type='{type.FullName}' not found.");

    public bool HasType(Type type) => _typeInfos.ContainsKey(type);

    public TypeInfo? Find(Type type, string key) =>
        _typeInfos.TryGetValue(type, out var keys) && keys.TryGetValue(key, out var info) ? info : null;

    private OrderedDictionary<string, TypeInfo> KeysOf(TypeInfo info)
    {
        if (!_typeInfos.TryGetValue(info.LookupType, out var keys)) _typeInfos.Add(info.LookupType, keys = []);
        return keys;
    }
}
