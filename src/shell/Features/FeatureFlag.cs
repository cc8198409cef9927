namespace Noxel.Feature;

/// <summary>A feature's switch, and the roles it is meant for; without any, it is for everybody.</summary>
public sealed record FeatureFlag(string Id, bool Enabled, string? Description, List<string>? Permissions)
{
    public bool ForEverybody => Permissions is not { Count: > 0 };
}
