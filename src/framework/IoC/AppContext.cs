using BehaviourExtension = IoC.Extension.BehaviourExtension;

namespace IoC;

/// <summary>Reaches the one container from anywhere.</summary>
public static class AppContext
{
    private static IoCContainer? _container;

    /// <summary>Can be set again only after <see cref="Clear"/>, or when the old one was destroyed.</summary>
    public static IoCContainer? Container
    {
        get => _container;
        set
        {
            if (_container != null) throw new IoCException("Container already set");
            _container = value;
            if (value is not null) BehaviourExtension.SetDependencyInjector(value, value);
        }
    }

    public static T Resolve<T>(string? key = null) => Require(typeof(T), " key=" + key).Resolve<T>(key);

    public static object? Resolve(Type type, string? key = null) => Require(type, " key=" + key).Resolve(type, key);

    public static List<T> ResolveCollection<T>() => Require(typeof(T)).ResolveCollection<T>();

    public static List<object?> ResolveCollection(Type type) => Require(type).ResolveCollection(type);

    /// <summary>Fills the marked members of the object; of a scene object, those of each of its components.</summary>
    public static T Inject<T>(T obj) where T : notnull
    {
        var container = Require(obj.GetType());
        if (obj is not SceneObject sceneObject) return container.Inject(obj);
        foreach (var component in sceneObject.GetAll<SceneComponent>()) container.Inject(component);
        return obj;
    }

    public static object Inject(Type type, object obj) => Inject(obj);

    public static void Clear()
    {
        _container?.Clear();
        _container = null;
    }

    private static IoCContainer Require(Type type, string detail = "") =>
        _container ?? throw new IoCException($"container not set yet type={type.FullName}{detail}");
}
