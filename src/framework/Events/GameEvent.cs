namespace ZelkCommons.Event;

/// <summary>Something that happened, told by name. Derived classes carry what listeners need to know.</summary>
public abstract class GameEvent
{
    protected GameEvent(string name) => Name = name;

    protected GameEvent(string name, SceneObject? target) : this(name) => Target = target;

    public string Name { get; }

    /// <summary>The object the event started from; it stays the same while the event travels up the tree.</summary>
    public SceneObject? Target { get; internal set; }

    public bool Propagation { get; private set; } = true;

    /// <summary>No further listener gets the event, here or further up.</summary>
    public void StopPropagation() => Propagation = false;
}
