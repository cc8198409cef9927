using System.Text;

namespace ZelkCommons.Loader.Item;

/// <summary>A text, loaded through the standard HTTP client.</summary>
public class TextLoadingWebItem(string itemId, string baseUrl, string? mirrorUrl, int maxTries, int timeoutMillis)
    : WebLoadingItem(itemId, baseUrl, mirrorUrl, maxTries, timeoutMillis, 0)
{
    private MemoryStream _received = new();

    /// <summary>Null until the text has been loaded.</summary>
    public string? Data { get; private set; }

    protected override Stream OpenTarget() => _received = new MemoryStream();

    protected override IPromise Postprocess()
    {
        Data = Encoding.UTF8.GetString(_received.ToArray());
        return Promise.Resolved();
    }
}
