using Engine;
using DereDud.World.Event;
using ZelkCommons.Event;
using ZelkCommons.Extension;

namespace DereDud.World;

/// <summary>A tree of named objects. They may be inactive; the world's own object is none of them.</summary>
public class GameWorld : GameEventDispatcher
{
    public string WorldId { get; private set; } = "";

    public void CreateWorld(string worldId) => WorldId = worldId;

    /// <summary>Without a container, the object goes right below the world. Listeners of the world hear of it.</summary>
    public void AddGameObject(SceneObject obj, SceneObject? container, bool worldPositionStays)
    {
        obj.Transform.SetParent((container ?? Object).Transform, worldPositionStays);
        obj.GetOrCreateComponent<GameEventDispatcher>().Dispatch(new WorldObjectEvent(WorldObjectEvent.ADDED, obj));
    }

    public void RemoveGameObject(string id)
    {
        if (GetGameObjectByName(id) is { } obj) DestroyNow(obj);
    }

    /// <summary>Parents before children.</summary>
    public List<SceneObject> GetSceneObjects() => [.. Below(Object)];

    /// <summary>The first of that name.</summary>
    public SceneObject? GetGameObjectByName(string objectName) => Below(Object).FirstOrDefault(obj => obj.Name == objectName);

    public SceneObject RequireGameObjectByName(string objectName) =>
        GetGameObjectByName(objectName) ?? throw new InvalidOperationException($"The world has no object '{objectName}'");

    public object? GetObjectComponent(Type type, string objectName) => GetGameObjectByName(objectName)?.Get(type);

    public T? GetObjectComponent<T>(string objectName) where T : class => (T?)GetObjectComponent(typeof(T), objectName);

    public T RequireObjectComponent<T>(string objectName) where T : class =>
        GetObjectComponent<T>(objectName) ?? throw new InvalidOperationException($"The world has no {typeof(T).Name} '{objectName}'");

    /// <summary>One of each object that has any.</summary>
    public List<T> GetObjectComponents<T>() where T : class => [.. Below(Object).Select(obj => obj.Get<T>()).OfType<T>()];

    public T? FindComponent<T>() where T : class => Below(Object).Select(obj => obj.InChildren<T>()).FirstOrDefault(found => found != null);

    private static IEnumerable<SceneObject> Below(SceneObject parent)
    {
        foreach (var child in parent.Children)
        {
            yield return child;
            foreach (var obj in Below(child)) yield return obj;
        }
    }
}
