namespace ZelkCommons.Resources.Pack;

/// <summary>
/// A downloaded bundle file. The engine reads no bundles, so such a pack can be kept and moved, but loading it always fails.
/// </summary>
public sealed class BundlePack(string name, string path) : ResourcePack
{
    private string _path = path;
    private long _bundleSize;

    public string PackName { get; } = name;

    public override void LoadResource<T>(string resourceName, LoadCallback<T> loadCallback, List<object?> initParams) => throw NotLoaded();

    public override bool IsPackLoaded() => false;

    public override IPromise LoadPack() => Promise.Rejected(new NotSupportedException($"Load pack error. packname={PackName} path={_path}"));

    public override void UnloadPack()
    {
    }

    public override List<string> GetAllAssetNames() => throw NotLoaded();

    public override long GetPackSize()
    {
        if (_bundleSize == 0) _bundleSize = new FileInfo(_path).Length;
        return _bundleSize;
    }

    /// <summary>Replaces a file at the new place. The old folder goes when nothing is left in it.</summary>
    public void Move(string path)
    {
        File.Move(_path, path, overwrite: true);
        if (Path.GetDirectoryName(_path) is { Length: > 0 } folder && !Directory.EnumerateFileSystemEntries(folder).Any())
            Directory.Delete(folder);
        _path = path;
    }

    private static NullReferenceException NotLoaded() => new("Bundle not loaded yet");
}
