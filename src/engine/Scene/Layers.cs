namespace Engine;

/// <summary>Names of the layers that sort what rays, meshes and cameras see.</summary>
public static class Layers
{
    private static readonly Dictionary<int, string> Names = new()
    {
        [0] = "Default", [1] = "TransparentFX", [2] = "IgnoreRaycast", [4] = "Water", [5] = "UI",
        [8] = "InvisibleObjects", [9] = "Waypoint", [10] = "Door", [11] = "Player", [12] = "Geometry",
        [13] = "FloorFurniture", [14] = "MonsterObstacle", [15] = "OffMeshes", [16] = "SoundTrigger",
        [17] = "PlayerObstacles", [18] = "InvisibleGeometry", [19] = "ToolInHand",
    };

    /// <summary>Empty for a layer without a name.</summary>
    public static string Name(int layer) => Names.GetValueOrDefault(layer, "");

    /// <summary>-1 for an unknown name.</summary>
    public static int Number(string name)
    {
        foreach (var (number, known) in Names)
        {
            if (known.Equals(name, StringComparison.OrdinalIgnoreCase)) return number;
        }
        return -1;
    }
}
