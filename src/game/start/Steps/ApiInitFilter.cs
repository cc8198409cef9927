/*
 * Registers the snapshot records, then gives ApiClient its address and token resolver. With
 * Config.ApiProtection on, it also adds two request filters. Steps that send requests through this
 * client must come later.
 */
namespace Noxel.Filter;

/// <summary>Makes the game server's client ready.</summary>
public sealed class ApiInitFilter : IAppFilter
{
    [Inject] private ApiClient _apiClient = null!;
    [Inject] private NoxelTokenResolver _tokenResolver = null!;

    public void Run(AppFilterChain chain)
    {
        SnapshotRecords.Register();
        _apiClient.Init(Config.ApiUrl, _tokenResolver);
        if (Config.ApiProtection)
        {
            _apiClient.AddBeforeRequestFilter(new UniqRequestFilter());
            _apiClient.AddBeforeRequestFilter(new SignApiFilter(Config.SignKey));
        }
        chain.Next();
    }
}
