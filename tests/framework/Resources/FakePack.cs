/*
 * Stands in for a real pack so that tests decide when loading ends and can count loads and
 * unloads. LoadPack hands out a pending promise, and Finish settles those collected so far.
 */
namespace Framework.Tests.Resources;

/// <summary>A pack whose loading ends when the test calls <see cref="Finish"/>.</summary>
public sealed class FakePack(long size = -1) : ResourcePack
{
    private bool _loaded;

    public List<Promise> Loading { get; } = [];
    public int Unloads { get; private set; }
    public Action? OnLoad { get; init; }

    public void Finish(Exception? error = null)
    {
        // Set before the promises are settled, so that their callbacks already see the right
        // answer from IsPackLoaded.
        _loaded = error == null;
        foreach (var load in Loading)
        {
            if (error == null) load.Resolve();
            else load.Reject(error);
        }
    }

    public override void LoadResource<T>(string resourceName, LoadCallback<T> loadCallback, List<object?> initParams) =>
        loadCallback((T)(object)new TextAsset(resourceName, ""), initParams);

    public override bool IsPackLoaded() => _loaded;

    public override IPromise LoadPack()
    {
        // Runs first: if it throws, LoadPack fails at once and no promise is added.
        OnLoad?.Invoke();
        Loading.Add(new Promise());
        return Loading[^1];
    }

    public override void UnloadPack()
    {
        Unloads++;
        _loaded = false;
    }

    public override List<string> GetAllAssetNames() => ["x"];

    public override long GetPackSize() => size;
}
