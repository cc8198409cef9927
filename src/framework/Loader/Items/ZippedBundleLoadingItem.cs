using System.IO.Compression;

namespace ZelkCommons.Loader.Item;

/// <summary>An archive with one file, unpacked after the download.</summary>
public sealed class ZippedBundleLoadingItem(string itemId, string baseUrl, string? mirrorUrl, int maxTries, int timeoutMillis)
    : BundleLoadingItem(itemId, baseUrl, mirrorUrl, maxTries, timeoutMillis, UNZIP_PROGRESS_PART)
{
    public const float UNZIP_PROGRESS_PART = 0.2f;

    private string _unzippedPath = "";

    public override BundlePack GetBundleItem() => new(ItemId, _unzippedPath);

    protected override IPromise Postprocess()
    {
        var promise = new Promise();
        _unzippedPath = Path.Combine(Path.GetDirectoryName(TargetPath)!, GenerateFileName());
        Task.Run(() =>
        {
            try
            {
                Unpack(TargetPath, _unzippedPath);
                MainThreadDispatcher.Enqueue(() => OnUnpacked(promise));
            }
            catch (Exception error)
            {
                MainThreadDispatcher.Enqueue(() => promise.Reject(error));
            }
        });
        return promise;
    }

    private static void Unpack(string archivePath, string path)
    {
        using (var archive = ZipFile.OpenRead(archivePath))
        {
            foreach (var file in archive.Entries.Where(entry => !entry.FullName.EndsWith('/')))
                file.ExtractToFile(path, overwrite: true);
        }
        File.Delete(archivePath);
    }

    private void OnUnpacked(Promise promise)
    {
        if (Cancelled)
        {
            CleanUp();
            return;
        }
        promise.ReportProgress(1);
        promise.Resolve();
    }
}
