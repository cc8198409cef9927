using System.Collections;

namespace Vantor.Qor.Client.Util;

/// <summary>Each change replaces the inner list, so a loop that is running isn't disturbed by it.</summary>
public sealed class CopyOnWriteList<T> : IEnumerable<T>
{
    private volatile List<T> _items = [];

    public int Count => _items.Count;

    public void Add(T item) => _items = [.. _items, item];

    public bool Remove(T item)
    {
        var changed = new List<T>(_items);
        var removed = changed.Remove(item);
        _items = changed;
        return removed;
    }

    public bool Contains(T item) => _items.Contains(item);

    public IEnumerator<T> GetEnumerator() => _items.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
