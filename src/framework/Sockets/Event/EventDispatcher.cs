/*
 * Keeps listeners by event type and calls them when an event is dispatched. One lock guards the
 * table and stays held while the listeners run, so other threads that add, remove or dispatch wait
 * until they have returned.
 */
using Vantor.Qor.Client.Util;

namespace Vantor.Qor.Client.Event;

public sealed class EventDispatcher
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger("QOR");

    private readonly Dictionary<Type, CopyOnWriteList<Delegate>> _handlers = [];

    // A handler may add and remove listeners of the same client, so the lock can be taken again by its thread.
    private readonly Lock _lock = new();

    public void AddEventListener<T>(EventHandler<T> handler) where T : ClientEvent
    {
        lock (_lock)
        {
            if (!_handlers.TryGetValue(typeof(T), out var list)) _handlers[typeof(T)] = list = [];
            list.Add(handler);
        }
    }

    public void RemoveEventListener<T>(EventHandler<T> handler) where T : ClientEvent
    {
        lock (_lock)
        {
            if (!_handlers.TryGetValue(typeof(T), out var list)) return;
            list.Remove(handler);
            if (list.Count == 0) _handlers.Remove(typeof(T));
        }
    }

    /// <summary>
    /// The key is T, not the class of the object: an event passed as ClientEvent would reach just
    /// the listeners that were added for ClientEvent.
    /// </summary>
    public void DispatchEvent<T>(T clientEvent) where T : ClientEvent
    {
        if (typeof(T) == typeof(ConnectionLostEvent)) _logger.Trace("DispatchEvent event ConnectionLostEvent");
        lock (_lock)
        {
            if (!_handlers.TryGetValue(typeof(T), out var list)) return;
            foreach (var handler in list)
            {
                // Caught for each listener separately, so one that fails doesn't keep the event
                // from the next.
                try
                {
                    ((EventHandler<T>)handler)(clientEvent);
                }
                catch (Exception error)
                {
                    _logger.Error($"event dispatch failed. Stacktrace:{error.StackTrace}", error);
                }
            }
        }
    }
}
