namespace Engine;

/// <summary>
/// Calls its listeners at once, in the order in which they were added. If a listener throws, the exception reaches the code
/// that raised the event.
/// </summary>
public class UiEvent
{
    private Action[] _listeners = [];

    public void Add(Action listener) => _listeners = [.. _listeners, listener];

    public void Remove(Action listener)
    {
        var at = Array.LastIndexOf(_listeners, listener);
        if (at >= 0) _listeners = [.. _listeners[..at], .. _listeners[(at + 1)..]];
    }

    public void Clear() => _listeners = [];

    /// <summary>Calls the listeners that are there at the start, even if one of them adds or removes others.</summary>
    public void Raise()
    {
        foreach (var listener in _listeners) listener();
    }
}
