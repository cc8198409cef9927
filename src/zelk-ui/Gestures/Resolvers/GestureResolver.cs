using GestureEvent = ZelkCommons.Input.Gesture.Model.Gestures.Gesture;

namespace ZelkCommons.Input.Gesture.Model.Resolvers;

internal interface IGestureResolver
{
    void Start();
    void Destroy();
}

/// <summary>Watches the screen for one kind of gesture and calls its handlers.</summary>
public abstract class GestureResolver<T>(params Recogniser[] recognisers) : IGestureResolver where T : Delegate
{
    private readonly IVantorLogger _logger = LoggerFactory.GetLogger<GestureResolver<T>>();

    /// <summary>Ordered by priority. Handlers with the same priority stay in the order in which they were added.</summary>
    public List<GestureData<T>> Handlers { get; } = [];

    public void AddHandler(T handler, T? completeHandler, bool worldOnly, int priority)
    {
        if (Handlers.Exists(registered => registered.Handler.Equals(handler)))
        {
            _logger.Warn("Handler for gesture already registered");
            return;
        }
        var after = Handlers.FindIndex(registered => registered.Priority > priority);
        Handlers.Insert(after < 0 ? Handlers.Count : after, new GestureData<T>(handler, completeHandler, worldOnly, priority));
    }

    public void RemoveHandler(T handler)
    {
        var at = Handlers.FindIndex(registered => registered.Handler.Equals(handler));
        if (at >= 0) Handlers.RemoveAt(at);
    }

    public List<T> GetHandlers() => Handlers.ConvertAll(registered => registered.Handler);

    public void Start()
    {
        foreach (var recogniser in recognisers) GestureHost.Add(recogniser);
    }

    public void Destroy()
    {
        foreach (var recogniser in recognisers) GestureHost.Remove(recogniser);
    }

    /// <summary>Calls the handlers one after the other until one of them stops the event.</summary>
    /// <param name="isHidden">Whether the interface hides the gesture from world-only handlers. Called anew for each of them.</param>
    protected void Deliver(GestureEvent gesture, Action<T> call, string errorMessage, Func<bool> isHidden, bool complete = false)
    {
        foreach (var registered in Handlers.ToArray())
        {
            if (registered.WorldOnly && isHidden()) continue;
            if ((complete ? registered.CompleteHandler : registered.Handler) is not { } handler) continue;
            try
            {
                call(handler);
            }
            catch (Exception error)
            {
                _logger.Error(errorMessage, error);
            }
            if (gesture.IsStopped()) return;
        }
    }

    /// <summary>
    /// Calls the handlers one after the other until one of them stops the event. Whether the gesture is over the interface is
    /// decided before the first of them, because handlers can remove objects from the event.
    /// </summary>
    protected void Deliver(GestureEvent gesture, Action<T> call, string errorMessage, bool complete = false)
    {
        if (Handlers.Count == 0) return;
        var isUi = gesture.IsUI();
        Deliver(gesture, call, errorMessage, () => isUi, complete);
    }
}
