/*
 * Scans an assembly by reflection and registers the marked classes as singletons. Configure checks
 * each type against a table of annotations and hands the attribute it finds to the matching
 * method, which reads the registration details from it.
 */
using System.Reflection;

namespace IoC.IoC;

/// <summary>Registers every class of an assembly that carries [Service] or [Component]. The game itself registers its classes one by one instead.</summary>
public sealed class AnnotationModule(Assembly gameApplicationAssembly) : IIoCModule
{
    /// <summary>
    /// The order counts: a class with both annotations is registered as a service first, then as a
    /// component.
    /// </summary>
    private readonly OrderedDictionary<Type, Action<IIoCContainer, Type, System.Attribute>> _rules = new()
    {
        [typeof(ServiceAttribute)] = RegisterService,
        [typeof(ComponentAttribute)] = RegisterComponent,
    };

    public void Configure(IIoCContainer container)
    {
        // The attribute search includes base classes, so a class derived from a [Component] class
        // is registered too.
        foreach (var type in gameApplicationAssembly.GetTypes())
            foreach (var (annotation, register) in _rules)
                if (type.GetCustomAttribute(annotation, true) is { } found)
                    register(container, type, found);
    }

    private static void RegisterService(IIoCContainer container, Type type, System.Attribute annotation)
    {
        var service = (ServiceAttribute)annotation;
        container.RegisterSingleton(type, service.Interface, service.Key, service.Scope);
    }

    private static void RegisterComponent(IIoCContainer container, Type type, System.Attribute annotation) =>
        container.RegisterSingleton(type, ((ComponentAttribute)annotation).Interface, null, ScopeType.SCREEN);
}
