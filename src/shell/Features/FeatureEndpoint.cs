namespace Noxel.Feature;

public sealed class FeatureEndpoint
{
    [Inject] private ApiClient _apiClient = null!;

    public IPromise<FeatureFlagsDto> Load() => _apiClient.Request<FeatureFlagsDto>(ApiRequest.Create("feature/load").MaxRetryCount(5).Build());
}

public sealed record FeatureFlagsDto(List<FeatureFlag> FeatureFlags);
