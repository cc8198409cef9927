/*
 * Defines the events that a client reports, and the delegates for their listeners and for message
 * handlers. Server messages and the client's own failure paths create them.
 * QorClient.DispatchEvent then queues them, and EventDispatcher finds the listeners by the type of
 * the event.
 */
namespace Vantor.Qor.Client.Event;

public delegate void EventHandler<in T>(T clientEvent) where T : ClientEvent;

public delegate void MessageHandler<in T>(T message);

/// <summary>Something that the client tells its owner, always on the owner's thread.</summary>
public abstract class ClientEvent(QorClient client)
{
    public QorClient Client { get; } = client;
}

public sealed class ConnectSuccessEvent(QorClient client, string userId, object? data) : ClientEvent(client)
{
    public string UserId { get; } = userId;
    public object? Data { get; } = data;
}

/// <summary>
/// Stands for a refusal by the server as well as for a local failure; in the second case Details is
/// the exception, or null after a time-out.
/// </summary>
public sealed class ConnectErrorEvent(QorClient client, LoginFailedReason code, object? details) : ClientEvent(client)
{
    public LoginFailedReason Code { get; } = code;
    public object? Details { get; } = details;
}

public sealed class ReconnectSuccessEvent(QorClient client) : ClientEvent(client);

public sealed class ReconnectErrorEvent(QorClient client, ReconnectFailedReason reason, object? details) : ClientEvent(client)
{
    public ReconnectFailedReason Reason { get; } = reason;
    public object? Details { get; } = details;
}

public sealed class DisconnectEvent(QorClient client, LogoutReason reason, object? details) : ClientEvent(client)
{
    public LogoutReason Reason { get; } = reason;
    public object? Details { get; } = details;
}

/// <summary>
/// Comes from CloseConnection when no login or reconnect was under way; those report their own
/// error events instead.
/// </summary>
public sealed class ConnectionLostEvent(QorClient client) : ClientEvent(client);

public sealed class MessageEvent(QorClient client, object? message) : ClientEvent(client)
{
    public object? Message { get; } = message;

    /// <summary>
    /// Gives the class name alone, so the trace line in DispatchEvent doesn't show what the message
    /// holds.
    /// </summary>
    public override string ToString() => $"MessageEvent {(Message == null ? "null" : Message.GetType().FullName)}";
}

public sealed class ClientExceptionEvent(QorClient client, Exception exception) : ClientEvent(client)
{
    public Exception Exception { get; } = exception;
}
