namespace ZelkCommons.Event;

/// <summary>A listener's method with the class of event it is written for.</summary>
internal sealed record EventHandlerEntry(Delegate Handler, Type EventType, Action<GameEvent> Call)
{
    /// <summary>A method that takes any event hears every event of its name, whatever class it was added for.</summary>
    public static EventHandlerEntry Of<T>(Action<T> handler) where T : GameEvent =>
        handler.Method.GetParameters()[^1].ParameterType == typeof(GameEvent)
            ? new(handler, typeof(GameEvent), handler.Method.CreateDelegate<Action<GameEvent>>(handler.Target))
            : new(handler, typeof(T), evt => handler((T)evt));

    /// <summary>Whether the other delegate is the same method of the same object, whatever event class it names.</summary>
    public bool IsSame(Delegate other) => ReferenceEquals(Handler.Target, other.Target) && Handler.Method == other.Method;
}
