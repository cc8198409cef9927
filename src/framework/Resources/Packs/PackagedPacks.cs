using System.Collections;

namespace ZelkCommons.Resources.Pack;

/// <summary>Assets that ship with the program: always there, never unloaded.</summary>
public abstract class PackagedPack : ResourcePack
{
    protected const string EMBEDED_RESOURCE_PATH = "Embeded/";

    public override bool IsPackLoaded() => true;

    public override IPromise LoadPack() => Promise.Resolved();

    public override void UnloadPack()
    {
    }

    public override List<string> GetAllAssetNames() => [];

    public override long GetPackSize() => -1;
}

/// <summary>Finds assets by their plain path, and calls back before the call returns.</summary>
public sealed class BuiltInPack : PackagedPack
{
    public override void LoadResource<T>(string resourceName, LoadCallback<T> loadCallback, List<object?> initParams) =>
        loadCallback(Assets.Get<T>(resourceName)
            ?? throw new NullReferenceException("Loaded in BuiltInPack resource is null. Resource=" + resourceName), initParams);
}

/// <summary>Loads the game's packaged assets in the background: the callback never comes before the call returns.</summary>
public sealed class EmbededPack : PackagedPack
{
    public override void LoadResource<T>(string resourceName, LoadCallback<T> loadCallback, List<object?> initParams) =>
        AppContext.Resolve<ResourceService>().Run(Load(resourceName, loadCallback, initParams));

    private static IEnumerator Load<T>(string resourceName, LoadCallback<T> loadCallback, List<object?> initParams) where T : class
    {
        var loading = Assets.Load<T>(EMBEDED_RESOURCE_PATH + resourceName);
        yield return loading;
        loadCallback(loading.Value, initParams);
    }
}

/// <summary>Loads the game's packaged assets, and calls back before the call returns. The game doesn't use this class.</summary>
public sealed class EmbededSyncPack : PackagedPack
{
    public override void LoadResource<T>(string resourceName, LoadCallback<T> loadCallback, List<object?> initParams)
    {
        var path = EMBEDED_RESOURCE_PATH + resourceName;
        loadCallback(Assets.Get<T>(path)
            ?? throw new NullReferenceException("Loaded in EmbededSyncPack resource is null. Path=" + path), initParams);
    }
}
