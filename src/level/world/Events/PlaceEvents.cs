/*
 * Defines the events for places, keys and the house. The name given to a constructor tells what
 * has happened, and the other arguments carry the details. Listeners subscribe by the same name,
 * so a sender has to pass the constant that they listen for.
 */
namespace Noxel.Location.Event;

public sealed class DarkPlaceEvent(string name, SceneObject? target = null) : GameEvent(name, target)
{
    public const string ENTERED_DARK_PLACE = "enteredDarkPlace";
    public const string RELEASED_DARK_PLACE = "releasedDarkPlace";
}

/// <summary>An object of the awaited kind has entered or left a volume.</summary>
public sealed class TriggerEvent(string name, TriggerType triggerType, string triggerId) : GameEvent(name)
{
    public const string ENTERED_TRIGGER = "enteredTrigger";
    public const string RELEASED_TRIGGER = "releasedTrigger";

    public TriggerType TriggerType { get; } = triggerType;
    public string TriggerId { get; } = triggerId;
}

public sealed class KeyboardWorldEvent(string name, Key keyCode) : GameEvent(name)
{
    public const string KEY_PRESSED = "keyPressed";

    public Key KeyCode { get; } = keyCode;
}

/// <summary>Something has happened to the house as a whole.</summary>
public sealed class WorldEvent : GameEvent
{
    /// <summary>
    /// WorldEvent.PAUSED and UNPAUSED are what SoundExtensionComponent listens for on the house, to
    /// interrupt and resume its sounds.
    /// </summary>
    public const string CREATED = "worldCreated";
    public const string PAUSED = "worldPaused";
    public const string UNPAUSED = "worldUnPaused";
    public const string DESTROYED = "worldDestroyed";
    public const string ENABLED = "worldEnabled";

    public WorldEvent(string name) : base(name)
    {
    }

    public WorldEvent(string name, SceneObject target) : base(name, target)
    {
    }

    public WorldEvent(string name, bool enabled) : base(name) => Enabled = enabled;

    /// <summary>
    /// Set by just one constructor. After the other two it is false, which then says nothing about
    /// the house.
    /// </summary>
    public bool Enabled { get; }
}
