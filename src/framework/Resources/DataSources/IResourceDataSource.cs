namespace ZelkCommons.Resources.DataSource;

/// <summary>Lets interface parts load pictures without knowing the services behind.</summary>
public interface IResourceDataSource
{
    /// <summary>The callback gets none after a failed load.</summary>
    void LoadData<T>(string name, Action<T?> onLoad) where T : class;
}

/// <summary>A part that loads pictures by name.</summary>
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
