namespace ZelkCommons.Loader.Item;

/// <summary>A file that becomes a resource pack.</summary>
public class BundleLoadingItem(string itemId, string baseUrl, string? mirrorUrl, int maxTries, int timeoutMillis, float postprocessProgressPart)
    : BinaryLoadingItem(itemId, baseUrl, mirrorUrl, maxTries, timeoutMillis, postprocessProgressPart)
{
    public virtual BundlePack GetBundleItem() => new(ItemId, TargetPath);
}
