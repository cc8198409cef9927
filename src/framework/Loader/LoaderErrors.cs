namespace ZelkCommons.Loader;

/// <summary>Not all items were loaded; those that were keep their data.</summary>
public sealed class LoaderError(LoadingCollection items, string message) : Exception(message)
{
    public LoadingCollection Items { get; } = items;

    public override string ToString() =>
        $"LoaderError with fault items '{string.Join(',', Items.GetFaultItems().Select(item => item.ItemId))}]' and error='{Message}'";
}

public sealed class LoadingItemError(string itemId, string message) : Exception(message)
{
    public string ItemId { get; } = itemId;
}
