using System.Xml;

namespace ZelkCommons.Loader.Item;

/// <summary>A downloaded XML text.</summary>
public interface IConfigLoadingItem : ILoadingItem
{
    string? Data { get; }
}

public sealed class ConfigLoadingItem(string itemId, string baseUrl, string? mirrorUrl, int maxTries, int timeoutSec)
    : TextLoadingItem(itemId, baseUrl, mirrorUrl, maxTries, timeoutSec), IConfigLoadingItem;

public sealed class ConfigLoadingWebItem(string itemId, string baseUrl, string? mirrorUrl, int maxTries, int timeoutMillis)
    : TextLoadingWebItem(itemId, baseUrl, mirrorUrl, maxTries, timeoutMillis), IConfigLoadingItem;

public static class ConfigLoadingItemExtension
{
    public static string DataWithTrimmedBom(this IConfigLoadingItem item)
    {
        var data = item.Data ?? "";
        return (data.StartsWith('\uFEFF') ? data[1..] : data).Trim();
    }

    public static bool IsEmpty(this IConfigLoadingItem item) => item.DataWithTrimmedBom().Length == 0;

    /// <summary>Throws when the text is no XML.</summary>
    public static XmlDocument GetXml(this IConfigLoadingItem item) => XmlUtils.Parse(item.DataWithTrimmedBom());

    public static Configuration GetConfig(this IConfigLoadingItem item)
    {
        var configuration = new Configuration();
        configuration.LoadXml(item.GetXml());
        return configuration;
    }
}
