/*
 * Sets the layers, walkers and navigation areas with which HostFixture starts its hosts.
 */
namespace Engine.Tests;

/// <summary>A small and a large walker, one that passes through everything, and a few layers.</summary>
internal static class TestRules
{
    /// <summary>
    /// Must stay above Level: static initializers run in the order of the text, and Level would
    /// otherwise put nulls into Walkers.
    /// </summary>
    public static readonly NavKind Humanoid = new("Humanoid", 0.25f, 0.8f), Monster = new("Monster", 0.35f, 1.9f), Suggest = new("Suggest", 0.25f, 0.8f, Unhindered: true);

    public static LevelRules Level { get; } = new()
    {
        Layers = new Dictionary<int, string> { [0] = "Default", [5] = "UI", [10] = "Door", [11] = "Player", [12] = "Geometry", [13] = "FloorFurniture", [19] = "ToolInHand" },
        Solid = 1 << 0 | 1 << 10 | 1 << 12 | 1 << 13,
        Muffling = 1 << 0 | 1 << 10 | 1 << 12,
        Unseen = 1 << 8 | 1 << 9,
        Shadowless = 1 << 11 | 1 << 19,
        InHand = 19,
        Walkers = [Humanoid, Monster, Suggest],
        Areas = ["Jump", "Door", "Suggest"],
    };
}
