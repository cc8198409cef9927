namespace Noxel.Location.Event;

public sealed class PlayerEvent(string name) : GameEvent(name)
{
    /// <summary>A scene is about to take control of the player: a blow, a fall or a ladder.</summary>
    public const string CARRIED = "playerCarried";

    /// <summary>The player was struck dead, but is still falling down. <see cref="DIED"/> follows.</summary>
    public const string STRUCK_DOWN = "playerStruckDown";
    public const string DIED = "playerDiedEvent";
    public const string LOCKED = "playerLockedEvent";
    public const string UNLOCKED = "playerUnlockedEvent";
    public const string INITED = "playerCreated";
}

public sealed class PlayerFootstepsEvent : GameEvent
{
    public const string SOUNDED = "footsteps";

    public PlayerFootstepsEvent(string name, SceneObject? target = null) : base(name, target)
    {
    }

    public PlayerFootstepsEvent(string name, float noizeLevel) : base(name) => NoizeLevel = noizeLevel;

    public float NoizeLevel { get; }
    public PlayerController? Player => Target?.Get<PlayerController>();
}

/// <summary>The player is about to be hit, or was hit by the target.</summary>
public sealed class HitEvent(string name, SceneObject? target = null) : GameEvent(name, target)
{
    public const string BEFORE_HIT = "playerBeforeHit";
    public const string HIT = "playerHitEvent";
    public const string CRITICAL_HIT = "playerCriticalHitEvent";
}

public sealed class MonsterEvent(string name) : GameEvent(name)
{
    public const string UPDATED = "monsterUpdated";
}

public sealed class FlashlightEvent(string name, FlashlightModel flashlightModel) : GameEvent(name)
{
    public const string FLASHLIGHT_TAKEN = "flashlightTaken";
    public const string FLASHLIGHT_ACTIVATED = "flashlightActivated";
    public const string FLASHLIGHT_DEACTIVATED = "flashlightDeactivated";

    public FlashlightModel FlashlightModel { get; } = flashlightModel;
}

public sealed class TrapEvent(string name, float unlockProgress = 0) : GameEvent(name)
{
    /// <summary>The fifth letter is a Cyrillic one.</summary>
    public const string TRAP_CAPTURED = "TrapСaptured";
    public const string TRAP_RELEASED = "TrapReleased";
    public const string TRAP_UNLOCK_PROGRESS = "TrapUnlockProgress";
    public const string TRAP_CRITICAL_HIT = "TrapCriticalHit";

    public float UnlockProgress { get; } = unlockProgress;
}
