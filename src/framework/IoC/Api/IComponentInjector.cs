namespace IoC.Api;

public interface IComponentInjector
{
    /// <summary>Fills the members marked with [InjectComponent] from the component's scene object and its relatives.</summary>
    void InjectComponents(SceneComponent behaviour);
}
