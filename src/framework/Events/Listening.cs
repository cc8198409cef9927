namespace ZelkCommons.Event;

/// <summary>Remembers to whom its owner listens, so that the owner can end it all at once.</summary>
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
