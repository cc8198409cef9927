namespace IoC.Api;

/// <summary>
/// Takes registrations. The plain forms build a new instance at each resolution and refuse scene components;
/// the singleton forms keep one instance for each entry of the scope. The override forms replace a registration.
/// </summary>
public interface IIoCContainer
{
    void Register<T>(ScopeType scope = ScopeType.APP);
    void Register(Type type, Type? interfaceType = null, string? key = null, ScopeType scope = ScopeType.APP);
    void Register<TInterface, TClass>(string? key = null, ScopeType scope = ScopeType.APP) where TClass : TInterface;
    void Register<TInterface>(IoCFactoryBinding.IoCProviderDelegate factory, string? key = null, ScopeType scope = ScopeType.APP);

    void RegisterSingleton<T>(string? key = null, ScopeType scope = ScopeType.APP);
    void RegisterSingleton(Type type, Type? interfaceType = null, string? key = null, ScopeType scope = ScopeType.APP);
    void RegisterSingleton<TInterface>(IoCFactoryBinding.IoCProviderDelegate factory, string? key = null, ScopeType scope = ScopeType.APP);
    void RegisterSingleton(Type interfaceType, IoCFactoryBinding.IoCProviderDelegate factory, string? key = null, ScopeType scope = ScopeType.APP);
    void RegisterSingleton<TInterface, TClass>(string? key = null, ScopeType scope = ScopeType.APP) where TClass : TInterface;

    void Override<T>(ScopeType scope = ScopeType.APP);
    void Override<TInterface, TClass>(string? key = null, ScopeType scope = ScopeType.APP) where TClass : TInterface;
    void Override<TInterface>(IoCFactoryBinding.IoCProviderDelegate factory, string? key = null, ScopeType scope = ScopeType.APP);

    void OverrideSingleton<T>(string? key = null, ScopeType scope = ScopeType.APP);
    void OverrideSingleton<TInterface>(IoCFactoryBinding.IoCProviderDelegate factory, string? key = null, ScopeType scope = ScopeType.APP);
    void OverrideSingleton<TInterface, TClass>(string? key = null, ScopeType scope = ScopeType.APP) where TClass : TInterface;

    void RegisterModule(IIoCModule module);

    /// <summary>Forgets what is known of the classes' members; registrations and instances stay.</summary>
    void Clear();
}
