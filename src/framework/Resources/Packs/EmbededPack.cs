using System.Collections;

namespace ZelkCommons.Resources.Pack;

/// <summary>The application's packaged assets. They never arrive within the call that asks for them.</summary>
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
