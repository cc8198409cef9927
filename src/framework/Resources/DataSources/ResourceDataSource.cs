/*
 * Passes a load by name to the injected resource service and drops the parameter list from the
 * answer.
 */
namespace ZelkCommons.Resources.DataSource;

public sealed class ResourceDataSource : IResourceDataSource
{
    [Inject] private ResourceService _resourceService = null!;

    public void LoadData<T>(string name, Action<T?> onLoad) where T : class =>
        _resourceService.LoadResource<T>(name, (asset, _) => onLoad(asset));
}
