namespace IoC.Binding;

/// <summary>Gets the instance from a factory. A factory that returns null is asked again at the next resolution.</summary>
public sealed class IoCFactoryBinding(Type type, IDependencyInjector injector, bool single, IoCFactoryBinding.IoCProviderDelegate factory)
    : TypeBinding(type, injector, single)
{
    public delegate object? IoCProviderDelegate();

    protected override object? Build()
    {
        var instance = factory();
        if (instance != null) Injector.Inject(instance);
        return instance;
    }
}
