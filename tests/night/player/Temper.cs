namespace Noxel.Night;

/// <summary>How somebody plays.</summary>
public enum Temper
{
    Careful,
    Hurried,
    Clumsy,
}

/// <summary>What that means in numbers.</summary>
public sealed record Habits
{
    private static readonly Habits Careful = new();

    private static readonly Habits Hurried = new()
    {
        Reaction = 0.5f, Look = 0.6f, Pause = 0.5f, Notices = 0.55f, Sneaks = false, Hides = 0.3f, Plans = 0.7f,
    };

    /// <summary>Does wrong things in wrong places, and presses everything.</summary>
    private static readonly Habits Clumsy = new()
    {
        Reaction = 1.1f, Look = 2, Pause = 3, Notices = 0.45f, Sneaks = false, Hides = 0.5f, Plans = 0.4f, Errs = 0.2f, TapSeconds = 0.19f,
    };

    /// <summary>Seconds until he acts on what he sees or hears.</summary>
    public float Reaction { get; init; } = 0.6f;

    /// <summary>Seconds for each thing that he has opened.</summary>
    public float Look { get; init; } = 1.2f;

    /// <summary>Seconds of thinking between two tasks.</summary>
    public float Pause { get; init; } = 1.5f;

    /// <summary>Chance to notice what lies in sight, for each glance.</summary>
    public float Notices { get; init; } = 0.8f;

    /// <summary>Crouches and waits while he hears it near.</summary>
    public bool Sneaks { get; init; } = true;

    /// <summary>Chance to think of a hiding place.</summary>
    public float Hides { get; init; } = 1;

    /// <summary>Chance to choose the best way to flee, not just any.</summary>
    public float Plans { get; init; } = 0.9f;

    /// <summary>Chance to do something useless next.</summary>
    public float Errs { get; init; }

    /// <summary>From one tap to the next in a trap.</summary>
    public float TapSeconds { get; init; } = 0.15f;

    public static Habits Of(Temper temper) => temper switch
    {
        Temper.Hurried => Hurried,
        Temper.Clumsy => Clumsy,
        _ => Careful,
    };
}
