namespace Noxel.Night;

/// <summary>The kinds of simulated players.</summary>
public enum Temper
{
    Careful,
    Hurried,
    Clumsy,
}

/// <summary>What a temper means in numbers.</summary>
public sealed class Habits
{
    private int _deaths;

    /// <summary>Seconds until the player acts on what he sees or hears.</summary>
    public float Reaction { get; init; } = 0.6f;

    /// <summary>Seconds for which the player looks into each thing that he has opened.</summary>
    public float Look { get; init; } = 1.2f;

    /// <summary>Seconds of thinking between two tasks.</summary>
    public float Pause { get; init; } = 1.5f;

    /// <summary>Chance to notice what lies in sight, for each glance.</summary>
    public float Notices { get; init; } = 0.8f;

    /// <summary>Metres at which the monster's steps, or his own breath, make the player turn back.</summary>
    public float Heeds { get; private set; } = 6.5f;

    /// <summary>Metres within which the player believes that the monster hears him walk. It then searches the place into which he goes.</summary>
    public float Footfall { get; private set; } = 5.5f;

    /// <summary>Deaths after which the player crouches and waits while he hears the monster near.</summary>
    public int SneaksAfter { get; init; }
    public bool Sneaks => _deaths >= SneaksAfter;

    /// <summary>Chance to think of a hiding place.</summary>
    public float Hides { get; private set; } = 1;

    /// <summary>Chance to stand still while the monster listens.</summary>
    public float Freezes { get; private set; } = 0.8f;

    /// <summary>Chance to choose the best way to flee, not just any.</summary>
    public float Plans { get; init; } = 0.9f;

    /// <summary>Chance to do something useless next.</summary>
    public float Errs { get; init; }

    /// <summary>Seconds from one tap to the next in a trap.</summary>
    public float TapSeconds { get; init; } = 0.15f;

    public static Habits Of(Temper temper) => temper switch
    {
        Temper.Hurried => new Habits { Reaction = 0.5f, Look = 0.6f, Pause = 0.5f, Notices = 0.55f, Heeds = 4.5f, SneaksAfter = 3, Hides = 0.3f, Freezes = 0.4f, Plans = 0.7f },
        // The clumsy player does wrong things in wrong places, and presses every key.
        Temper.Clumsy => new Habits
        {
            Reaction = 1.1f, Look = 2, Pause = 3, Notices = 0.45f, Heeds = 4, SneaksAfter = 4, Hides = 0.5f, Freezes = 0.2f, Plans = 0.4f, Errs = 0.2f, TapSeconds = 0.19f,
        },
        _ => new Habits(),
    };

    /// <summary>A player who has died listens better, and thinks more often of hiding and keeping still.</summary>
    public void Learn()
    {
        _deaths++;
        (Heeds, Hides, Freezes) = (MathF.Min(Heeds + 0.5f, 9), MathF.Min(Hides + 0.1f, 1), MathF.Min(Freezes + 0.1f, 1));
    }
}
