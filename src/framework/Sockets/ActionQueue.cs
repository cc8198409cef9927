namespace Vantor.Qor.Client.Util;

/// <summary>Actions that any thread may add, and that the owner runs on its own thread.</summary>
public sealed class ActionQueue
{
    private readonly Queue<Action> _actions = new();
    private readonly Lock _lock = new();

    public void Enqueue(Action action)
    {
        lock (_lock) _actions.Enqueue(action);
    }

    /// <summary>When an action throws, the actions after it are lost.</summary>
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
