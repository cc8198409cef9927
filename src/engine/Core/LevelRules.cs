namespace Engine;

/// <summary>
/// What a game tells of its levels: who walks in them, and how it sorts what stands there. Masks have the bit of each layer.
/// </summary>
public sealed record LevelRules
{
    /// <summary>Those of the running host.</summary>
    public static LevelRules Current { get; internal set; } = new();

    /// <summary>Layers by number, from 0 to 31.</summary>
    public IReadOnlyDictionary<int, string> Layers { get; init; } = new Dictionary<int, string> { [0] = "Default" };

    /// <summary>What falling bodies come to rest on.</summary>
    public int Solid { get; init; } = 1;

    /// <summary>What dulls a sound behind it.</summary>
    public int Muffling { get; init; } = 1;

    /// <summary>What cameras leave out unless they ask for it.</summary>
    public int Unseen { get; init; }

    /// <summary>What throws no shadow.</summary>
    public int Shadowless { get; init; }

    /// <summary>The layer of what the player holds before his eyes: nothing cuts it.</summary>
    public int? InHand { get; init; }

    /// <summary>The first one is meant where none is named.</summary>
    public IReadOnlyList<NavKind> Walkers { get; init; } = [new("Humanoid", 0.25f, 0.8f)];

    /// <summary>Kinds of floor beside "Walkable" and "Not Walkable". A filter has one bit for each.</summary>
    public IReadOnlyList<string> Areas { get; init; } = [];
}
