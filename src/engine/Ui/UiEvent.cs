namespace Engine;

/// <summary>Calls its listeners at once, in the order of adding. An error of a listener travels to the raiser.</summary>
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

    /// <summary>Reaches the listeners of this moment, whatever they add or remove.</summary>
    public void Raise()
    {
        foreach (var listener in _listeners) listener();
    }
}
