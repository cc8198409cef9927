namespace Engine;

/// <summary>
/// What the game tells the engine about its levels: the layers of their objects, and who walks on their floors. In a mask,
/// each bit stands for the layer of that number.
/// </summary>
public sealed record LevelRules
{
    /// <summary>The rules of the running host.</summary>
    public static LevelRules Current { get; internal set; } = new();

    /// <summary>The names of the layers, by number from 0 to 31.</summary>
    public IReadOnlyDictionary<int, string> Layers { get; init; } = new Dictionary<int, string> { [0] = "Default" };

    /// <summary>Mask of the layers on which falling bodies come to rest.</summary>
    public int Solid { get; init; } = 1;

    /// <summary>Mask of the layers that muffle the sounds behind them.</summary>
    public int Muffling { get; init; } = 1;

    /// <summary>Mask of the layers that cameras don't show unless they ask for them.</summary>
    public int Unseen { get; init; }

    /// <summary>Mask of the layers that throw no shadow.</summary>
    public int Shadowless { get; init; }

    /// <summary>The layer of the things in the player's hand. They are always drawn whole, even where they reach into a wall.</summary>
    public int? InHand { get; init; }

    /// <summary>The kinds of characters that walk on navigation meshes. The first kind is the default.</summary>
    public IReadOnlyList<NavKind> Walkers { get; init; } = [new("Humanoid", 0.25f, 0.8f)];

    /// <summary>Kinds of floor other than "Walkable" and "Not Walkable". Area masks have one bit for each.</summary>
    public IReadOnlyList<string> Areas { get; init; } = [];
}
