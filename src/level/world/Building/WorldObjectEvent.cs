namespace DereDud.World.Event;

/// <summary>Something happened to an object of the world.</summary>
public class WorldObjectEvent(string name, SceneObject? target = null) : GameEvent(name, target)
{
    public const string ADDED = "WorldObjectAdded";
    public const string CHANGED = "WorldObjectChanged";
    public const string SELECTED = "WorldObjectSelected";

    public T? GetController<T>() where T : class => Target?.Get<T>();
}
