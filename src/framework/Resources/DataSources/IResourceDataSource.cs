namespace ZelkCommons.Resources.DataSource;

/// <summary>Lets parts of the interface load pictures without knowing the resource service.</summary>
public interface IResourceDataSource
{
    /// <summary>The callback gets null after a failed load.</summary>
    void LoadData<T>(string name, Action<T?> onLoad) where T : class;
}

/// <summary>Implemented by parts of the interface that load pictures by name.</summary>
public interface IResourceDataSourceProvider
{
    IResourceDataSource DataSource { get; set; }
}

public sealed class ResourceDataSource : IResourceDataSource
{
    [Inject] private ResourceService _resourceService = null!;

    public void LoadData<T>(string name, Action<T?> onLoad) where T : class =>
        _resourceService.LoadResource<T>(name, (asset, _) => onLoad(asset));
}
