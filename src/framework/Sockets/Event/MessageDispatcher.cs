/*
 * Keeps handlers by type and calls those that fit a user message. FireUserMessage walks the types
 * of the message, and Fire calls the handlers of one type. No lock is taken, so changes and
 * dispatching have to happen on the same thread.
 */
using System.Reflection;
using Vantor.Qor.Client.Util;

namespace Vantor.Qor.Client.Event;

/// <summary>Hands a user message to the handlers of its class, then of its interfaces, then of its base classes.</summary>
public sealed class MessageDispatcher
{
    private readonly Dictionary<Type, CopyOnWriteList<Delegate>> _handlers = [];

    public void Add(Type type, Delegate handler)
    {
        if (!_handlers.TryGetValue(type, out var list)) _handlers[type] = list = [];
        list.Add(handler);
    }

    public void Remove(Type type, Delegate handler)
    {
        if (!_handlers.TryGetValue(type, out var list)) return;
        list.Remove(handler);
        if (list.Count == 0) _handlers.Remove(type);
    }

    public void Clear() => _handlers.Clear();

    /// <summary>
    /// The lists are copies, so changing them has no effect on the dispatcher.
    /// </summary>
    public Dictionary<Type, List<Delegate>> GetHandlers() => _handlers.ToDictionary(entry => entry.Key, entry => entry.Value.ToList());

    public void FireUserMessage(object? message)
    {
        ArgumentNullException.ThrowIfNull(message);
        var type = message.GetType();
        // For a class B : A that implements I, the order is B, I, A, object.
        Fire(type, message);
        foreach (var contract in type.GetInterfaces()) Fire(contract, message);
        for (var at = type.BaseType; at != null; at = at.BaseType) Fire(at, message);
    }

    private void Fire(Type type, object message)
    {
        if (!_handlers.TryGetValue(type, out var list)) return;
        // The handler's delegate type isn't known here, hence the call by reflection. Its
        // exception comes out unwrapped and ends the round.
        foreach (var handler in list)
            handler.Method.Invoke(handler.Target, BindingFlags.DoNotWrapExceptions, null, [message], null);
    }
}
