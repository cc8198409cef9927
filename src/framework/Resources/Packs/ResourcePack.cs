namespace ZelkCommons.Resources.Pack;

/// <summary>A named source of assets.</summary>
public abstract class ResourcePack
{
    /// <summary>Gets the asset, or null after a failed load, and the values that the caller passed along.</summary>
    public delegate void LoadCallback<in T>(T? asset, List<object?> initParams) where T : class;

    /// <summary>Answers through the callback, within the call or later.</summary>
    public abstract void LoadResource<T>(string resourceName, LoadCallback<T> loadCallback, List<object?> initParams) where T : class;
    public abstract bool IsPackLoaded();
    public abstract IPromise LoadPack();
    public abstract void UnloadPack();
    public abstract List<string> GetAllAssetNames();

    /// <summary>In bytes; -1 for a pack without a size of its own.</summary>
    public abstract long GetPackSize();
}
