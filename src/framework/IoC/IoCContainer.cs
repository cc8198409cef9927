/*
 * Registrations go into one TypeRegistry for each scope, and entering a scope puts a ScopeResolver
 * over that registry on top of a chain that starts at _currentScopeResolver. Resolve walks this
 * chain from the innermost scope outwards, and a binding there calls back into
 * InjectWithConstructor or Inject to build and fill the instance, which may resolve further
 * services the same way. Registering works before or after a scope is entered, but resolving needs
 * an entered scope. Scopes are left in the reverse order of entering.
 */
using System.Reflection;
using TypeInfo = IoC.Meta.TypeInfo;

namespace IoC;

/// <summary>
/// Owns every service. It makes each when it is first asked for and frees it when its scope is left.
/// Services that are scene components sit on the container's own scene object.
/// </summary>
public sealed class IoCContainer : SceneComponent, IIoCContainer, IServiceLocator, IDependencyInjector, IComponentInjector
{
    /// <summary>
    /// INSTANCE has no entry, so registering in it or entering it throws in Registry. Field
    /// initializers run before the constructor body, which already registers a service here.
    /// </summary>
    private readonly Dictionary<ScopeType, TypeRegistry> _registries = new()
    {
        [ScopeType.APP] = new TypeRegistry(ScopeType.APP),
        [ScopeType.SCREEN] = new TypeRegistry(ScopeType.SCREEN),
    };

    private readonly Dictionary<Type, TypeMeta> _metas = [];
    private ScopeResolver? _currentScopeResolver;

    /// <summary>
    /// Lets services ask for the locator like any other dependency. The factory returns the
    /// existing container, so no second one is built.
    /// </summary>
    public IoCContainer() => RegisterSingleton<IServiceLocator>(() => this);

    public void Register<T>(ScopeType scope = ScopeType.APP) => Register(typeof(T), null, null, scope);

    public void Register(Type type, Type? interfaceType = null, string? key = null, ScopeType scope = ScopeType.APP) =>
        Registry(scope).RegisterType(TypeInfo.Create(interfaceType, NoBehaviour(type), key, false));

    public void Register<TInterface, TClass>(string? key = null, ScopeType scope = ScopeType.APP) where TClass : TInterface =>
        Register(typeof(TClass), typeof(TInterface), key, scope);

    public void Register<TInterface>(IoCFactoryBinding.IoCProviderDelegate factory, string? key = null, ScopeType scope = ScopeType.APP) =>
        Registry(scope).RegisterType(TypeInfo.Create(typeof(TInterface), factory, key, false));

    /// <summary>
    /// The cast picks the overload that takes an interface type; a bare null would fit the factory
    /// overload as well.
    /// </summary>
    public void RegisterSingleton<T>(string? key = null, ScopeType scope = ScopeType.APP) =>
        RegisterSingleton(typeof(T), null as Type, key, scope);

    public void RegisterSingleton(Type type, Type? interfaceType = null, string? key = null, ScopeType scope = ScopeType.APP) =>
        Registry(scope).RegisterType(TypeInfo.Create(interfaceType, type, key, true));

    public void RegisterSingleton<TInterface>(IoCFactoryBinding.IoCProviderDelegate factory, string? key = null, ScopeType scope = ScopeType.APP) =>
        RegisterSingleton(typeof(TInterface), factory, key, scope);

    public void RegisterSingleton(Type interfaceType, IoCFactoryBinding.IoCProviderDelegate factory, string? key = null, ScopeType scope = ScopeType.APP) =>
        Registry(scope).RegisterType(TypeInfo.Create(interfaceType, factory, key, true));

    public void RegisterSingleton<TInterface, TClass>(string? key = null, ScopeType scope = ScopeType.APP) where TClass : TInterface =>
        RegisterSingleton(typeof(TClass), typeof(TInterface), key, scope);

    /// <summary>
    /// An override replaces the registration, not a binding that an entered scope already made from
    /// the old one. That scope keeps the old binding until it is left and entered again.
    /// </summary>
    public void Override<T>(ScopeType scope = ScopeType.APP) =>
        Registry(scope).OverrideType(TypeInfo.Create(null, NoBehaviour(typeof(T)), null, false));

    public void Override<TInterface, TClass>(string? key = null, ScopeType scope = ScopeType.APP) where TClass : TInterface =>
        Registry(scope).OverrideType(TypeInfo.Create(typeof(TInterface), NoBehaviour(typeof(TClass)), key, false));

    public void Override<TInterface>(IoCFactoryBinding.IoCProviderDelegate factory, string? key = null, ScopeType scope = ScopeType.APP) =>
        Registry(scope).OverrideType(TypeInfo.Create(typeof(TInterface), factory, key, false));

    public void OverrideSingleton<T>(string? key = null, ScopeType scope = ScopeType.APP) =>
        Registry(scope).OverrideType(TypeInfo.Create(null, typeof(T), key, true));

    public void OverrideSingleton<TInterface>(IoCFactoryBinding.IoCProviderDelegate factory, string? key = null, ScopeType scope = ScopeType.APP) =>
        Registry(scope).OverrideType(TypeInfo.Create(typeof(TInterface), factory, key, true));

    public void OverrideSingleton<TInterface, TClass>(string? key = null, ScopeType scope = ScopeType.APP) where TClass : TInterface =>
        Registry(scope).OverrideType(TypeInfo.Create(typeof(TInterface), typeof(TClass), key, true));

    public void RegisterModule(IIoCModule module) => module.Configure(this);

    /// <summary>
    /// Drops just the cached member lists, which MetaOf reads again when needed. Registrations,
    /// entered scopes and built instances stay.
    /// </summary>
    public void Clear() => _metas.Clear();

    public object Inject(Type type, object obj) => Inject(obj);

    public T Inject<T>(T obj) where T : notnull
    {
        // The run-time class decides which members are filled, so a call through a base type or
        // interface still fills those of the derived class.
        foreach (var injector in MetaOf(obj.GetType()).Injections) injector.Inject(obj, this);
        return obj;
    }

    public object InjectWithConstructor(Type type)
    {
        var constructor = MetaOf(type).Constructor;
        // Without a marked constructor the class needs a public parameterless one.
        // DoNotWrapExceptions lets errors from a constructor through as they are; wrapped in a
        // TargetInvocationException, a TypeNotFoundException would slip past the catch in
        // IoCProviderImpl.Get.
        var instance = constructor == null
            ? Activator.CreateInstance(type, BindingFlags.Instance | BindingFlags.Public | BindingFlags.DoNotWrapExceptions, null, null, null)!
            : constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, [.. constructor.GetParameters().Select(Argument)], null);
        // Members are filled after the constructor has run, so its body can use its parameters but
        // not the marked members.
        return Inject(instance);
    }

    public void InjectComponents(SceneComponent behaviour)
    {
        // The list is null when the object is exactly a SceneComponent, because TypeMeta creates
        // it for subclasses only.
        foreach (var injector in MetaOf(behaviour.GetType()).Components ?? []) injector.Inject(behaviour, this);
    }

    /// <summary>
    /// A null service becomes the default of T, since casting null to a value type would throw.
    /// </summary>
    public T Resolve<T>(string? key = null) => Resolve(typeof(T), key) is { } service ? (T)service : default!;

    /// <summary>
    /// Before any scope is entered this fails like an unregistered type, whereas ResolveCollection
    /// returns an empty list.
    /// </summary>
    public object? Resolve(Type type, string? key = null) =>
        (_currentScopeResolver ?? throw new TypeNotFoundException(type)).Resolve(type, key);

    public List<T> ResolveCollection<T>() =>
        [.. ResolveCollection(typeof(T)).Select(service => service == null ? default! : (T)service)];

    public List<object?> ResolveCollection(Type type) => _currentScopeResolver?.ResolveCollection(type) ?? [];

    public void EnterScope(ScopeType scope)
    {
        var registry = Registry(scope);
        // A scope can be in the chain just once. If SCREEN is entered on top of APP, entering
        // either again throws and leaves the chain as it was.
        if (IsEntered(scope)) throw new InvalidOperationException($"Scope of type '{scope}' already entered'");
        _currentScopeResolver = new ScopeResolver(registry, _currentScopeResolver, this, Object);
    }

    /// <summary>Frees the services of the innermost scope. The application's scope is never left.</summary>
    public void LeaveScope(ScopeType scope)
    {
        if (scope == ScopeType.APP) return;
        if (_currentScopeResolver?.Scope != scope)
            throw new ArgumentException($"Invalid leave scope. Current={_currentScopeResolver?.Scope} not matched={scope}");
        // Free comes before the step to the parent, so the scope is still the current one while
        // its instances are released.
        _currentScopeResolver.Free();
        _currentScopeResolver = _currentScopeResolver.ParentResolver;
    }

    internal bool IsEntered(ScopeType scope)
    {
        for (var resolver = _currentScopeResolver; resolver != null; resolver = resolver.ParentResolver)
            if (resolver.Scope == scope) return true;
        return false;
    }

    /// <summary>
    /// Boot checks IsEntered for this reason: it enters the scope itself when this step has not run
    /// yet.
    /// </summary>
    protected override void OnCreated() => EnterScope(ScopeType.APP);

    /// <summary>
    /// BehaviourSingletonBinding keeps one component on the container's object, so a registration
    /// that promises a new instance at each resolution can't be met for scene components.
    /// </summary>
    private static Type NoBehaviour(Type type) => TypeInfo.IsBehaviour(type)
        ? throw new IoCException("SceneBehaviour is not allowed to [Inject] not singleton, use [InjectComponent] instead")
        : type;

    private TypeRegistry Registry(ScopeType scope) =>
        _registries.TryGetValue(scope, out var registry) ? registry : throw new ArgumentException("Not registered scope=" + scope);

    /// <summary>
    /// A provider parameter resolves nothing now, so two classes can refer to each other if one
    /// takes a provider and calls it after construction. Two plain parameters would end in an
    /// IoCCircullarException.
    /// </summary>
    private object? Argument(ParameterInfo parameter) => IoCProviders.IsProvider(parameter.ParameterType)
        ? IoCProviders.Create(parameter.ParameterType, parameter.GetCustomAttribute<InjectAttribute>()?.Key ?? "", this)
        : Resolve(parameter.ParameterType);

    private TypeMeta MetaOf(Type type)
    {
        // The entry is added after Inspect returns, so a class that Inspect rejects is not cached
        // and throws again at the next request.
        if (!_metas.TryGetValue(type, out var meta)) _metas.Add(type, meta = TypeMeta.Inspect(type));
        return meta;
    }
}
