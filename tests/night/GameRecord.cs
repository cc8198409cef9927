namespace Noxel.Night;

/// <summary>One game to play. The same order gives the same game again.</summary>
/// <param name="Minutes">Of play, after which it is broken off.</param>
public sealed record Order(int Seed, LevelDifficulty Difficulty, Temper Temper, float Minutes)
{
    public override string ToString() => $"{Seed} {Difficulty.GetName()} {Temper.ToString().ToLowerInvariant()}";
}

/// <param name="Warned">Breathing or steps were heard shortly before.</param>
public sealed record Death(string How, string Room, bool Warned);

/// <param name="Minute">Since the game's program started.</param>
public sealed record Fault(double Minute, string Doing, string Text);

/// <summary>How long something took, and in which minute it began.</summary>
public sealed record Span(double Length, double Minute);

/// <summary>What is known of one game when it is over. Times are seconds of play, without mornings, deaths and menus.</summary>
public sealed class GameRecord
{
    public required Order Order { get; init; }

    /// <summary>The way out that was taken.</summary>
    public string? WayOut { get; set; }
    public int Days { get; set; }
    public double Played { get; set; }
    public List<Death> Deaths { get; init; } = [];

    /// <summary>When the player first saw the monster.</summary>
    public double? FirstSight { get; set; }

    /// <summary>One sees the other, after a while in which neither did.</summary>
    public int Meetings { get; set; }
    public int Chases { get; set; }

    /// <summary>Noises of things that it went to look at, without being led away, and those whose place it reached.</summary>
    public int Noises { get; set; }
    public int NoisesFound { get; set; }

    /// <summary>Nothing seen, no breathing, no steps.</summary>
    public double LongestQuiet { get; set; }

    /// <summary>Kinds of things that one can use, and those that were used.</summary>
    public HashSet<string> Useful { get; init; } = [];
    public HashSet<string> Used { get; init; } = [];

    /// <summary>Nothing new happened.</summary>
    public Span LongestLull { get; set; } = new(0, 0);

    /// <summary>In milliseconds.</summary>
    public Span SlowestFrame { get; set; } = new(0, 0);

    /// <summary>Megabytes that were in use at first and at last.</summary>
    public double FirstMemory { get; set; }
    public double LastMemory { get; set; }
    public List<Fault> Errors { get; init; } = [];

    /// <summary>Why it could not go on.</summary>
    public string? Stuck { get; set; }
}
