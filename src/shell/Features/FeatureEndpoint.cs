namespace Noxel.Feature;

public sealed class FeatureEndpoint
{
    [Inject] private ApiClient _apiClient = null!;

    public IPromise<FeatureFlagsDto> Load() => _apiClient.Request<FeatureFlagsDto>(ApiRequest.Create("feature/load").MaxRetryCount(5).Build());
}

public sealed record FeatureFlagsDto(List<FeatureFlag> FeatureFlags);

/// <summary>A feature's switch, and the roles it is meant for; without any, it is for everybody.</summary>
public sealed record FeatureFlag(string Id, bool Enabled, string? Description, List<string>? Permissions)
{
    public bool ForEverybody => Permissions is not { Count: > 0 };
}
