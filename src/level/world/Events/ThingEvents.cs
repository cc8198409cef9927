namespace Noxel.Location.Event;

/// <summary>The player has picked up buttons, the money of this game.</summary>
public sealed class ButtonEvent : GameEvent
{
    public const string BUTTON_TAKEN = "ButtonTaken";

    public ButtonEvent(string name, int countButtons) : base(name) => CountButtons = countButtons;

    public ButtonEvent(string name, SceneObject target) : base(name, target)
    {
    }

    public int CountButtons { get; }
}

/// <summary>The player has crafted something.</summary>
public sealed class CraftEvent : GameEvent
{
    public const string CRAFTED = "crafted";

    public CraftEvent(string name, string craftId) : base(name) => CraftId = craftId;

    public CraftEvent(string name, SceneObject target, string craftId) : base(name, target) => CraftId = craftId;

    /// <summary>The template id of what was crafted.</summary>
    public string CraftId { get; }
}

public sealed class DoorEvent(string name, SceneObject? target = null) : GameEvent(name, target)
{
    public const string DOOR_OPENED = "doorOpened";
}

/// <summary>Something made a noise that the monster may hear.</summary>
public sealed class NoizeEvent(string name, float noizeLevel, Vector3 noizePoint) : GameEvent(name)
{
    public const string SOUNDED = "objectSounded";

    public float NoizeLevel { get; } = noizeLevel;
    public Vector3 NoizePoint { get; } = noizePoint;
}

/// <summary>The object under the cross-hair has changed.</summary>
public sealed class SelectEvent(string name, ISelectable locationObject) : GameEvent(name)
{
    public const string SELECTED = "objectSelected";
    public const string DESELECTED = "objectDeselected";

    public ISelectable LocationObject { get; } = locationObject;
}

/// <summary>A thing was asked to change to its next state. It may have stayed as it was.</summary>
public sealed class StateEvent(string name, SceneObject? target = null) : GameEvent(name, target)
{
    public const string CHANGED = "StateChanged";

    public StateObjectController? StateController => Target?.Get<StateObjectController>();
}

public sealed class ToolEvent(string name, IToolController? tool = null) : GameEvent(name)
{
    public const string TOOK = "toolTook";
    public const string DROPPED = "toolDropped";
    public const string SELECTED = "toolSelected";
    public const string USED = "used";

    /// <summary>The player has begun to use the tool.</summary>
    public const string BEGUN = "toolUseBegun";
    public const string DESTROYED = "destroyed";

    /// <summary>The tool was dropped because the player took another one while his pockets were full.</summary>
    public const string CROWDED_OUT = "toolCrowdedOut";

    /// <summary>The tool of a boost went back to the boosts because the player took another tool.</summary>
    public const string BACK_TO_BOOSTS = "toolBackToBoosts";
    public const string TOOL_APPLICATION_STARTED = "toolAplicationStarted";
    public const string TOOL_APPLICATION_COMPLETED = "toolAplicationCompleted";

    public IToolController? Tool { get; } = tool;
}

/// <summary>A tool was used on the target.</summary>
public sealed class UseToolEvent(string name, SceneObject? target = null) : GameEvent(name, target)
{
    public const string TOOL_USED = "useToolOnObject";

    public StateObjectController? StateController => Target?.Get<StateObjectController>();
}
