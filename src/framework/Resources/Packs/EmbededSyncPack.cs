/*
 * Puts the embedded folder before the name, so "Audio/a" is looked up as "Embeded/Audio/a"; a
 * missing asset throws instead of reaching the callback as null.
 */
namespace ZelkCommons.Resources.Pack;

/// <summary>The application's packaged assets, at once.</summary>
public sealed class EmbededSyncPack : PackagedPack
{
    public override void LoadResource<T>(string resourceName, LoadCallback<T> loadCallback, List<object?> initParams)
    {
        var path = EMBEDED_RESOURCE_PATH + resourceName;
        loadCallback(Assets.Get<T>(path)
            ?? throw new NullReferenceException("Loaded in EmbededSyncPack resource is null. Path=" + path), initParams);
    }
}
