namespace IoC.Binding;

/// <summary>Makes the instances of one registration in one entered scope, and keeps the instance of a singleton.</summary>
public class TypeBinding(Type type, IDependencyInjector injector, bool single)
{
    private object? _instance;
    private bool _instancing;

    public bool Single { get; } = single;

    protected Type Type { get; } = type;
    protected IDependencyInjector Injector { get; } = injector;

    /// <summary>The singleton's instance, which later resolutions get again; null when there is none.</summary>
    protected virtual object? Held => _instance;

    public virtual object? Resolve()
    {
        if (_instancing) throw new IoCCircullarException(Type);
        if (Single && Held is { } held) return held;
        _instancing = true;
        try
        {
            var instance = Build();
            if (Single) _instance = instance;
            return instance;
        }
        finally
        {
            _instancing = false;
        }
    }

    public virtual void Free() => _instance = null;

    protected virtual object? Build() => Injector.InjectWithConstructor(Type);
}
