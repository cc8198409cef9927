namespace Engine;

/// <summary>An event that hands a value to its listeners. An error of a listener travels to the raiser.</summary>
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

    /// <summary>Reaches the listeners of this moment, whatever they add or remove.</summary>
    public void Raise(T value)
    {
        foreach (var listener in _listeners) listener(value);
    }
}
