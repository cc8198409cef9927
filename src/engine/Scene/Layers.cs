namespace Engine;

/// <summary>Names of the layers that sort what rays, meshes and cameras see.</summary>
public static class Layers
{
    /// <summary>Empty for a layer without a name.</summary>
    public static string Name(int layer) => LevelRules.Current.Layers.GetValueOrDefault(layer, "");

    /// <summary>-1 for an unknown name.</summary>
    public static int Number(string name)
    {
        foreach (var (number, known) in LevelRules.Current.Layers)
        {
            if (known.Equals(name, StringComparison.OrdinalIgnoreCase)) return number;
        }
        return -1;
    }
}
