namespace IoC.Api;

public interface IDependencyInjector
{
    object Inject(Type type, object obj);

    /// <summary>Fills the members marked with [Inject] and returns the same object.</summary>
    T Inject<T>(T obj) where T : notnull;

    /// <summary>Builds an instance with resolved constructor arguments and fills its marked members.</summary>
    object InjectWithConstructor(Type type);
}

public interface IComponentInjector
{
    /// <summary>Fills the members marked with [InjectComponent] from the component's scene object and its relatives.</summary>
    void InjectComponents(SceneComponent behaviour);
}
