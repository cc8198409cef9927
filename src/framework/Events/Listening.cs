namespace ZelkCommons.Event;

/// <summary>Remembers the listeners that its owner has added, so that the owner can remove them all at once.</summary>
public sealed class Listening
{
    private readonly List<Action> _ends = [];

    public void To<T>(GameEventDispatcher dispatcher, string eventName, Action<T> handler) where T : GameEvent
    {
        dispatcher.AddListener(eventName, handler);
        _ends.Add(() => dispatcher.OrNull()?.RemoveListener(eventName, handler));
    }

    public void End()
    {
        foreach (var end in _ends) end();
        _ends.Clear();
    }
}
