namespace IoC.Binding;

/// <summary>The instance comes from a factory. One that returns nothing is asked again next time.</summary>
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
