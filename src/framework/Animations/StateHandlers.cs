namespace ZelkCommons.Animations;

/// <summary>Callbacks by the name of an animator's state.</summary>
internal sealed class StateHandlers
{
    private readonly OrderedDictionary<string, List<Action>> _handlers = [];

    public void Add(string state, Action callback)
    {
        if (!_handlers.TryGetValue(state, out var callbacks)) _handlers.Add(state, callbacks = []);
        callbacks.Add(callback);
    }

    public void Remove(string state, Action callback) => _handlers.GetValueOrDefault(state)?.Remove(callback);

    /// <summary>The first name with callbacks that belongs to the state; empty when there is none.</summary>
    public string NameOf(AnimatorState state)
    {
        for (var i = 0; i < _handlers.Count; i++)
            if (state.Is(_handlers.GetAt(i).Key))
                return _handlers.GetAt(i).Key;
        return "";
    }

    /// <summary>A callback may remove itself.</summary>
    public void Call(string state)
    {
        if (!_handlers.TryGetValue(state, out var callbacks) || callbacks.Count == 0) return;
        foreach (var callback in callbacks.ToArray()) callback();
    }
}
