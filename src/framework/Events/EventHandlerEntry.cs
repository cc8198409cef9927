namespace ZelkCommons.Event;

/// <summary>A listener's method with the class of event it is written for.</summary>
internal sealed record EventHandlerEntry(Delegate Handler, Type EventType, Action<GameEvent> Call)
{
    public static EventHandlerEntry Of<T>(Action<T> handler) where T : GameEvent =>
        new(handler, typeof(T), handler as Action<GameEvent> ?? (evt => handler((T)evt)));

    /// <summary>The same method of the same object, whatever event class the delegate names.</summary>
    public bool IsSame(Delegate other) => ReferenceEquals(Handler.Target, other.Target) && Handler.Method == other.Method;
}
