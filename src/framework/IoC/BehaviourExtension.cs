/*
 * Forwards calls made on a scene component to two injectors held in static fields.
 * SetDependencyInjector must store them before the first call; until then a call throws an
 * IoCException that names the component's type. A later SetDependencyInjector replaces them for
 * every component.
 */
namespace IoC.Extension;

/// <summary>Lets a scene component fill its own marked members, mostly in its creation step.</summary>
public static class BehaviourExtension
{
    private static IDependencyInjector? _dependencyInjector;
    private static IComponentInjector? _componentInjector;

    public static void SetDependencyInjector(IDependencyInjector dependencyInjector, IComponentInjector componentInjector)
    {
        _dependencyInjector = dependencyInjector;
        _componentInjector = componentInjector;
    }

    public static void Inject<T>(this T behaviour) where T : SceneComponent =>
        (_dependencyInjector ?? throw NoContainer(behaviour)).Inject(behaviour);

    public static void InjectComponents(this SceneComponent behaviour) =>
        (_componentInjector ?? throw NoContainer(behaviour)).InjectComponents(behaviour);

    public static void InjectAll<T>(this T behaviour) where T : SceneComponent
    {
        // Services come first, so when one can't be resolved the exception leaves the component
        // members unfilled.
        behaviour.Inject();
        behaviour.InjectComponents();
    }

    private static IoCException NoContainer(SceneComponent behaviour) =>
        new($"container not set yet type={behaviour.GetType().FullName}");
}
