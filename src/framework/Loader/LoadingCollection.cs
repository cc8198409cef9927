namespace ZelkCommons.Loader;

/// <summary>The items of one loader, in the order of adding.</summary>
public sealed class LoadingCollection
{
    private readonly List<ILoadingItem> _items = [];

    public List<ILoadingItem> Items => [.. _items];

    public void Add(ILoadingItem item) => _items.Add(item);

    public void Cancel() => _items.ForEach(item => item.Cancel());

    /// <summary>The first item that has not started yet.</summary>
    public ILoadingItem? GetNextItem() => _items.Find(item => item.Created);

    /// <summary>Null also when the item with this id has another type.</summary>
    public T? GetItem<T>(string itemId) where T : class, ILoadingItem => _items.Find(item => item.ItemId == itemId) as T;

    public bool IsFinished() => _items.TrueForAll(item => item.Finished);

    public bool IsCompleted() => _items.TrueForAll(item => item.Completed);

    public List<ILoadingItem> GetCompletedItems() => _items.FindAll(item => item.Completed);

    public List<ILoadingItem> GetFaultItems() => _items.FindAll(item => item.Fault);

    public List<ILoadingItem> GetCancelledItems() => _items.FindAll(item => item.Cancelled);

    public List<ILoadingItem> GetInProgressItems() => _items.FindAll(item => item.InProgress);
}
