namespace ZelkCommons.Loader;

public enum LoadingType
{
    XML_CONFIG = 0,
    BUNDLE = 1,
    ZIPPED_BUNDLE = 2,
    TEXT = 3,
    TEXT_WEB = 4,
    XML_CONFIG_WEB = 5,
}

public static class LoadingTypeExtension
{
    public static ILoadingItem Create(this LoadingType type, string itemId, string baseUrl, string mirrorUrl, int maxTries, int timeoutMillis) => type switch
    {
        LoadingType.XML_CONFIG => new ConfigLoadingItem(itemId, baseUrl, mirrorUrl, maxTries, timeoutMillis / 1000),
        LoadingType.BUNDLE => new BundleLoadingItem(itemId, baseUrl, mirrorUrl, maxTries, timeoutMillis, 0),
        LoadingType.ZIPPED_BUNDLE => new ZippedBundleLoadingItem(itemId, baseUrl, mirrorUrl, maxTries, timeoutMillis),
        LoadingType.TEXT => new TextLoadingItem(itemId, baseUrl, mirrorUrl, maxTries, timeoutMillis / 1000),
        LoadingType.TEXT_WEB => new TextLoadingWebItem(itemId, baseUrl, mirrorUrl, maxTries, timeoutMillis),
        LoadingType.XML_CONFIG_WEB => new ConfigLoadingWebItem(itemId, baseUrl, mirrorUrl, maxTries, timeoutMillis),
        _ => throw new ArgumentException("unsupported item type " + type),
    };
}
