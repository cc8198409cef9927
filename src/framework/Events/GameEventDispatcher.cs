/*
 * Keeps listeners by event name, plus a list of those that hear everything. Dispatch marks where
 * the event started, Invoke calls the named listeners and then the general ones, and Bubble hands
 * the event to the next dispatcher above, which repeats the same steps. StopPropagation or the
 * destruction of this dispatcher ends the journey. A listener that throws is logged and does not
 * hold up the others. Use a new event object for each dispatch, because the target and a stopped
 * propagation stay set on the old one.
 */
using System.Runtime.CompilerServices;

namespace ZelkCommons.Event;

/// <summary>
/// Calls the listeners of named events, then passes the event on to the nearest dispatcher up the tree.
/// A listener must remove itself when it is destroyed.
/// </summary>
public class GameEventDispatcher : SceneComponent, IEventDispatcher
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<GameEventDispatcher>();

    private readonly Dictionary<string, List<EventHandlerEntry>> _handlers = [];
    private readonly List<EventHandlerEntry> _allEventHandlers = [];

    public void AddListener(string eventName, Action<GameEvent> handler) => AddListener<GameEvent>(eventName, handler);

    public void AddListener<T>(string eventName, Action<T> handler) where T : GameEvent
    {
        if (!_handlers.TryGetValue(eventName, out var handlers)) _handlers.Add(eventName, handlers = []);
        // The comparison ignores T, so one method of one object can be registered only once per
        // event name, even for different event classes.
        if (handlers.Exists(entry => entry.IsSame(handler)))
            _logger.Warn("Handler already registered for GameEvent=" + eventName);
        else
            handlers.Add(EventHandlerEntry.Of(handler));
    }

    public bool HasListener(string eventName, Action<GameEvent> handler) => HasListener<GameEvent>(eventName, handler);

    public bool HasListener<T>(string eventName, Action<T> handler) where T : GameEvent =>
        _handlers.TryGetValue(eventName, out var handlers) && handlers.Exists(entry => entry.IsSame(handler));

    /// <summary>
    /// The compiler fills in the last two parameters at the call site. They are passed on
    /// explicitly, or the message would name this method as the caller.
    /// </summary>
    public void RemoveListener(string eventName, Action<GameEvent> handler,
        [CallerFilePath] string filePath = "", [CallerMemberName] string memberName = "") =>
        RemoveListener<GameEvent>(eventName, handler, filePath, memberName);

    public void RemoveListener<T>(string eventName, Action<T> handler,
        [CallerFilePath] string filePath = "", [CallerMemberName] string memberName = "") where T : GameEvent
    {
        string problem;
        if (!_handlers.TryGetValue(eventName, out var handlers)) problem = "no handlers found";
        else if (!Remove(handlers, handler)) problem = "handler not registered";
        else return;

        var message = $"Remove Listener error: {problem}. GameEvent='{eventName}' caller='{Caller(filePath, memberName)}'";
        // Loud in the editor, where a wrong removal should be noticed, and only a debug line
        // elsewhere. In neither case does the caller get an exception.
        if (App.InEditor) _logger.Error(message);
        else _logger.Debug(message);
    }

    /// <summary>The handler gets every event. One that is added twice is called twice.</summary>
    public void AddAllEventListener(Action<GameEvent> handler) => _allEventHandlers.Add(EventHandlerEntry.Of(handler));

    public void RemoveAllEventListener(Action<GameEvent> handler,
        [CallerFilePath] string filePath = "", [CallerMemberName] string memberName = "")
    {
        if (!Remove(_allEventHandlers, handler))
            _logger.Warn($"AllEventListener not found. caller='{Caller(filePath, memberName)}'");
    }

    public void Dispatch<T>(T evt) where T : GameEvent
    {
        if (this.IsDestroyed()) return;
        // Set only when empty, so a dispatcher further up does not replace the object the event
        // came from.
        if (evt.Target == null) evt.Target = Object;
        Invoke(evt);
        // Checked again because a listener may have destroyed this component during Invoke.
        if (evt.Propagation && !this.IsDestroyed()) Bubble(evt);
    }

    /// <summary>
    /// Takes out only the first match, so a handler added twice with AddAllEventListener needs two
    /// removals.
    /// </summary>
    private static bool Remove(List<EventHandlerEntry> handlers, Delegate handler)
    {
        var index = handlers.FindIndex(entry => entry.IsSame(handler));
        if (index < 0) return false;
        handlers.RemoveAt(index);
        return true;
    }

    /// <summary>
    /// For example, "Shop/ShopView.cs" and "OnDestroy" give "ShopView.OnDestroy".
    /// </summary>
    private static string Caller(string filePath, string memberName) => $"{Path.GetFileNameWithoutExtension(filePath)}.{memberName}";

    private static void Call(EventHandlerEntry entry, GameEvent evt)
    {
        // A listener may have been added for a class that the event of this name doesn't have.
        // This check logs the mismatch and skips the listener before the cast in its wrapper could
        // throw.
        if (!entry.EventType.IsInstanceOfType(evt))
        {
            _logger.Error(Failure(evt, new InvalidCastException($"{evt.GetType().Name} is no {entry.EventType.Name}")));
            return;
        }
        try
        {
            entry.Call(evt);
        }
        catch (Exception error)
        {
            _logger.Error(Failure(evt, error)
                .Tag("innerExceptionType", error.GetType().Name)
                .Tag("innerExceptionMessage", error.Message)
                .Tag("innerExceptionStacktrace", error.StackTrace));
        }
    }

    private static LogRecord Failure(GameEvent evt, Exception error) =>
        LogRecord.Create($"Invoke handler exception for event '{evt.Name}'").Exception(error);

    private void Invoke(GameEvent evt)
    {
        // A copy: what listeners add or remove counts from the next event on.
        EventHandlerEntry[] handlers = [.. _handlers.GetValueOrDefault(evt.Name, []), .. _allEventHandlers];
        foreach (var entry in handlers)
        {
            // A delegate to a static method has no target, so such a listener can be registered
            // but is only reported here, not called.
            if (entry.Handler.Target is null)
            {
                _logger.Error($"Handler can't be invoked for null target for evt '{evt.Name}'");
                continue;
            }
            // Catches listeners that did not remove themselves. It sees only the delegate's direct
            // target: for a lambda that captures local variables that is a closure object, not the
            // component, so the check does not apply.
            if (entry.Handler.Target is SceneComponent { Alive: false })
            {
                _logger.Error($"Handler can't be invoked as target destroyed for evt '{evt.Name}'");
                continue;
            }
            Call(entry, evt);
            // Tested after each call, since any listener may stop the event or destroy this
            // dispatcher; the remaining ones, general listeners included, are then left out.
            if (!evt.Propagation || this.IsDestroyed()) return;
        }
    }

    /// <summary>
    /// Objects without a dispatcher are skipped, and the loop ends at the first one found, because
    /// that one's Dispatch climbs further itself. Going on here would deliver the event to higher
    /// dispatchers more than once. If the one found is already destroyed, its Dispatch returns at
    /// once and the event ends there.
    /// </summary>
    private void Bubble(GameEvent evt)
    {
        for (var above = Object.Parent; above is not null; above = above.Parent)
        {
            if (above.Get<GameEventDispatcher>() is not { } dispatcher) continue;
            dispatcher.Dispatch(evt);
            return;
        }
    }
}
