namespace Noxel.Feature;

public static class GameFeatureExtensions
{
    /// <summary>The id of the flag; empty for a number that is no feature.</summary>
    public static string GetName(this GameFeature feature) => Enum.GetName(feature)?.UnderscoreToCamelCase().Uncapitalize() ?? "";
}
