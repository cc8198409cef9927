/*
 * Links a registry to the live bindings of one entered scope and, through ParentResolver, to the
 * scopes around it. The constructor binds what is registered so far, without building anything;
 * instances are made when Resolve or ResolveCollection reaches a binding. Registrations added
 * later are bound when first asked for. The injector is the container, so dependencies of a new
 * instance are looked up from the container's current scope, not from this one.
 */
namespace IoC.Scope;

/// <summary>One entered scope: it holds the instances made since the scope was entered.</summary>
public sealed class ScopeResolver
{
    private readonly TypeRegistry _registry;
    private readonly IDependencyInjector _injector;
    private readonly SceneObject _container;
    private readonly OrderedDictionary<Type, OrderedDictionary<string, TypeBinding>> _bindings = [];

    public ScopeResolver(TypeRegistry registry, ScopeResolver? parent, IDependencyInjector injector, SceneObject container)
    {
        _registry = registry;
        _injector = injector;
        _container = container;
        ParentResolver = parent;
        foreach (var type in registry.Types)
            foreach (var info in registry.RequireTypeInfos(type))
                Bind(info);
    }

    public ScopeType Scope => _registry.Scope;
    public ScopeResolver? ParentResolver { get; }

    /// <summary>The innermost scope that registers the type decides all its keys: outer scopes are not asked for a missing one.</summary>
    public object? Resolve(Type type, string? key)
    {
        key ??= "";
        for (var resolver = this; resolver != null; resolver = resolver.ParentResolver)
        {
            // Bindings are checked before the registry, so an override made after binding does not
            // change what this scope returns.
            if (resolver.FindBinding(type, key) is { } binding) return binding.Resolve();
            if (!resolver._registry.HasType(type)) continue;
            var info = resolver._registry.Find(type, key)
                ?? throw new KeyNotFoundException($"Key='{key}' not contains for type='{type.FullName}'");
            // Reached when the type or key was registered after the scope was entered. The new
            // binding is kept, so a singleton stays the same at the next call.
            return resolver.Bind(info).Resolve();
        }
        throw new TypeNotFoundException(type);
    }

    /// <summary>Services that are registered but not built yet come first, then the existing ones, then those of the outer scopes.</summary>
    public List<object?> ResolveCollection(Type type)
    {
        var found = new List<object?>();
        var built = new HashSet<Type>();
        foreach (var candidate in _registry.Types)
        {
            // The constructor bound all earlier registrations, so a type without bindings was
            // registered after entry and not resolved since.
            if (!type.IsAssignableFrom(candidate) || _bindings.ContainsKey(candidate)) continue;
            // Remembered so that the second loop skips it. Resolving a binding that is not single
            // twice would put two different instances in the list, which Distinct would keep.
            built.Add(candidate);
            // Building an earlier service may have bound this key meanwhile, and binding it again
            // would throw.
            foreach (var info in _registry.RequireTypeInfos(candidate))
                found.Add((FindBinding(candidate, info.LookupKey) ?? Bind(info)).Resolve());
        }
        // Resolving can add bindings, which would break a loop over the live dictionary, so both
        // levels are copied.
        foreach (var (bound, keys) in _bindings.ToArray())
        {
            if (!type.IsAssignableFrom(bound) || built.Contains(bound)) continue;
            foreach (var binding in keys.Values.ToArray())
                found.Add(binding.Resolve());
        }
        if (ParentResolver != null) found.AddRange(ParentResolver.ResolveCollection(type));
        // Compares by reference: an instance found under two types appears once, equal but
        // separate objects both stay, and several nulls shrink to one.
        return [.. found.Distinct(ReferenceEqualityComparer.Instance)];
    }

    public void Free()
    {
        // Runs in binding order, not in order of dependency. A plain binding just forgets its
        // instance, while one for a scene component also destroys it.
        foreach (var keys in _bindings.Values.ToArray())
            foreach (var binding in keys.Values.ToArray())
                binding.Free();
        _bindings.Clear();
    }

    private TypeBinding? FindBinding(Type type, string key) =>
        _bindings.TryGetValue(type, out var keys) && keys.TryGetValue(key, out var binding) ? binding : null;

    private TypeBinding Bind(TypeInfo info)
    {
        var binding = CreateBinding(info);
        if (!_bindings.TryGetValue(info.LookupType, out var keys)) _bindings.Add(info.LookupType, keys = []);
        // A type and key can be bound once in a scope; callers look for an existing binding first.
        if (!keys.TryAdd(info.LookupKey, binding)) throw new IoCException("Register type failed");
        return binding;
    }

    /// <summary>
    /// The BEHAVIOUR case passes no Single flag, because its binding is always a singleton.
    /// </summary>
    private TypeBinding CreateBinding(TypeInfo info) => info.CreatorType switch
    {
        TypeInfo.BindingCreatorType.DELEGATE => new IoCFactoryBinding(info.InstanceType, _injector, info.Single,
            info.IoCProviderDelegate ?? throw new NullReferenceException("Provider can't be null type=" + info)),
        TypeInfo.BindingCreatorType.BEHAVIOUR => new BehaviourSingletonBinding(info.InstanceType, _injector, _container),
        TypeInfo.BindingCreatorType.TYPE => new TypeBinding(info.InstanceType, _injector, info.Single),
        _ => throw new ArgumentOutOfRangeException(nameof(info), info.CreatorType, null),
    };
}
