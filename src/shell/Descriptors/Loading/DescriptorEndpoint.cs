/*
 * Builds the single request that asks the server for game data by name. Both enums travel as their
 * numbers and each list of names as one string: "a" and "b" become "a,b", so a name can't contain
 * a comma.
 */
namespace Noxel.Descriptor.Api;

public sealed class DescriptorEndpoint
{
    [Inject] private ApiClient _apiClient = null!;

    public IPromise<DescriptorsResponse> LoadDescriptors(PlatformType platformType, ArchitectureType architectureType, string version,
        IEnumerable<string> collections, IEnumerable<string> singleDescriptors) =>
        _apiClient.Request<DescriptorsResponse>(ApiRequest.Create("descriptor/load")
            .AddParam("version", version)
            .AddParam("platform", (int)platformType)
            .AddParam("arch", (int)architectureType)
            .AddParam("collectionsAsString", string.Join(',', collections))
            .AddParam("descriptorsAsString", string.Join(',', singleDescriptors))
            .Timeout(60)
            .MaxRetryCount(5)
            .Build());
}
