namespace ZelkCommons.Loader;

public sealed class LoadingItemError(string itemId, string message) : Exception(message)
{
    public string ItemId { get; } = itemId;
}
