namespace Noxel.Night;

/// <summary>One game to play. The same order gives the same game again.</summary>
/// <param name="Minutes">Minutes of play after which the game is broken off.</param>
public sealed record Order(int Seed, LevelDifficulty Difficulty, Temper Temper, float Minutes)
{
    public override string ToString() => $"{Seed} {Difficulty.GetName()} {Temper.ToString().ToLowerInvariant()}";
}

/// <param name="Warned">Whether the player heard his breath or the monster's steps shortly before.</param>
public sealed record Death(string How, string Room, bool Warned);

/// <param name="Minute">Minutes since the game's program started.</param>
public sealed record Fault(double Minute, string Doing, string Text);

/// <summary>How long something took, and in which minute it began.</summary>
public sealed record Span(double Length, double Minute);

/// <summary>What is known of one game when it is over. Times are seconds of play, without mornings, deaths and menus.</summary>
public sealed class GameRecord
{
    public required Order Order { get; init; }

    /// <summary>The way out that the player took; null when he didn't get out.</summary>
    public string? WayOut { get; set; }
    public int Days { get; set; }
    public double Played { get; set; }
    public List<Death> Deaths { get; init; } = [];

    /// <summary>When the player first saw the monster.</summary>
    public double? FirstSight { get; set; }

    /// <summary>How often the player or the monster saw the other, after a while in which neither did.</summary>
    public int Meetings { get; set; }
    public int Chases { get; set; }

    /// <summary>Noises of things that the monster went to look at without being led away, and those whose place it reached.</summary>
    public int Noises { get; set; }
    public int NoisesFound { get; set; }

    /// <summary>The longest time in which the player neither saw nor heard anything of the monster.</summary>
    public double LongestQuiet { get; set; }

    /// <summary>Kinds of things that the player could use, and those that he used.</summary>
    public HashSet<string> Useful { get; init; } = [];
    public HashSet<string> Used { get; init; } = [];

    /// <summary>The longest time in which nothing new happened.</summary>
    public Span LongestLull { get; set; } = new(0, 0);

    /// <summary>The frame that took longest, in milliseconds.</summary>
    public Span SlowestFrame { get; set; } = new(0, 0);

    /// <summary>Megabytes that were in use at first and at last.</summary>
    public double FirstMemory { get; set; }
    public double LastMemory { get; set; }
    public List<Fault> Errors { get; init; } = [];

    /// <summary>Why the game could not go on; null if it could.</summary>
    public string? Stuck { get; set; }
}
