namespace Vantor.Qor.Client.Util;

/// <summary>Work that any thread hands to the owner's.</summary>
public sealed class ActionQueue
{
    private readonly Queue<Action> _actions = new();
    private readonly Lock _lock = new();

    public void Enqueue(Action action)
    {
        lock (_lock) _actions.Enqueue(action);
    }

    /// <summary>An action that throws ends the run, and those behind it are lost.</summary>
    public void ExecuteActions()
    {
        Action[] actions;
        lock (_lock)
        {
            actions = [.. _actions];
            _actions.Clear();
        }
        foreach (var action in actions) action();
    }

    public void Clear()
    {
        lock (_lock) _actions.Clear();
    }
}
