namespace Engine;

/// <summary>An event that passes a value to its listeners. If a listener throws, the exception reaches the code that raised the event.</summary>
public class UiEvent<T>
{
    private Action<T>[] _listeners = [];

    public void Add(Action<T> listener) => _listeners = [.. _listeners, listener];

    public void Remove(Action<T> listener)
    {
        var at = Array.LastIndexOf(_listeners, listener);
        if (at >= 0) _listeners = [.. _listeners[..at], .. _listeners[(at + 1)..]];
    }

    public void Clear() => _listeners = [];

    /// <summary>Calls the listeners that are there at the start, even if one of them adds or removes others.</summary>
    public void Raise(T value)
    {
        foreach (var listener in _listeners) listener(value);
    }
}
