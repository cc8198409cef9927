/*
 * Looks the asset up under the unchanged name; a missing asset throws out of the call instead of
 * reaching the callback as null.
 */
namespace ZelkCommons.Resources.Pack;

/// <summary>Assets by their plain path, at once.</summary>
public sealed class BuiltInPack : PackagedPack
{
    public override void LoadResource<T>(string resourceName, LoadCallback<T> loadCallback, List<object?> initParams) =>
        loadCallback(Assets.Get<T>(resourceName)
            ?? throw new NullReferenceException("Loaded in BuiltInPack resource is null. Resource=" + resourceName), initParams);
}
