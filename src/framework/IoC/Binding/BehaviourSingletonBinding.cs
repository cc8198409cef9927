namespace IoC.Binding;

/// <summary>A scene component on the container's object. When other code destroyed it, the next resolution adds a new one.</summary>
public sealed class BehaviourSingletonBinding(Type type, IDependencyInjector injector, SceneObject root)
    : TypeBinding(type, injector, true)
{
    protected override object? Held => (base.Held as SceneComponent).OrNull();

    public override object? Resolve() =>
        root == null ? throw new NullReferenceException("Root object destroyed") : base.Resolve();

    public override void Free()
    {
        if (Held is SceneComponent component) EngineObject.Destroy(component);
        base.Free();
    }

    protected override object? Build()
    {
        var component = root.Add(Type);
        try
        {
            return Injector.Inject(component);
        }
        catch
        {
            // Others could find the half-filled component on the container's object and use it.
            EngineObject.DestroyNow(component);
            throw;
        }
    }
}
