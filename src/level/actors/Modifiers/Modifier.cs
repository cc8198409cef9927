namespace Noxel.Boost.Model;

/// <summary>Changes a value of the player or the monster for some time.</summary>
public sealed class Modifier
{
    public ModifierTarget Target { get; init; }

    /// <summary>The value's name, such as <see cref="ModifierSource.SPEED"/>.</summary>
    public string Source { get; init; } = "";
    public ModifierType ModifierType { get; init; }

    /// <summary>Seconds that are left.</summary>
    public float Duration { get; set; }
    public float Value { get; init; }
}

public enum ModifierTarget
{
    PLAYER = 0,
    MONSTER = 1,
}

public enum ModifierType
{
    SUM = 0,
    MULTIPLY = 1,
}

public static class ModifierSource
{
    public const string SPEED = "speed";
}

public sealed class ModificationEvent(string name, Modifier modifier) : GameEvent(name)
{
    public const string ADD = "add";
    public const string REMOVE = "remove";

    public Modifier Modifier { get; } = modifier;
}
