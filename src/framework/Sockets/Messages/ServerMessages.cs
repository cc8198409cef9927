/*
 * Holds the messages that a server can send. ReadInput takes the fields in wire order; Run then
 * changes the client first and queues an event second, so listeners find the new state. Refusals
 * and logouts share the reading of reason and details, and differ in the enum to which they cast
 * the number.
 */
using Vantor.Qor.Client.Util;

namespace Vantor.Qor.Client.Net.Server;

public sealed class LoginSuccessServerMessage : ServerMessage
{
    private string _userId = "", _reconnectKey = "";
    private object? _data;

    public override void ReadInput(MessageInput input)
    {
        _userId = input.ReadUtf();
        _data = input.ReadObject();
        _reconnectKey = input.ReadUtf();
    }

    public override void Run(QorClient client)
    {
        // Stores the user id and key before the event is queued, so a listener can already rely on
        // them.
        client.LoggedIn(_userId, _reconnectKey);
        client.DispatchEvent(new ConnectSuccessEvent(client, _userId, _data));
    }

    /// <summary>
    /// Leaves out the reconnect key, which must not get into a log.
    /// </summary>
    public override string ToString() => $"LOGIN SUCCESS userId: {_userId}, data: {MessageTracer.Trace(_data)}";
}

/// <summary>The server refuses something or ends the session, and gives its reason.</summary>
public abstract class ReasonServerMessage : ServerMessage
{
    protected int Reason { get; private set; }
    protected object? Details { get; private set; }

    public override void ReadInput(MessageInput input)
    {
        // Kept as a plain number, because its meaning depends on the subclass.
        Reason = input.ReadInt();
        Details = input.ReadObject();
    }
}

public sealed class LoginErrorServerMessage : ReasonServerMessage
{
    public override void Run(QorClient client)
    {
        client.EndedByServer();
        // Has to follow EndedByServer, which clears the action queue and would drop this event.
        client.DispatchEvent(new ConnectErrorEvent(client, (LoginFailedReason)Reason, Details));
    }

    public override string ToString() => $"LOGIN ERROR reason: {Reason}, details: {MessageTracer.Trace(Details)}";
}

public sealed class ReconnectSuccessServerMessage : ServerMessage
{
    /// <summary>
    /// Nothing follows the code byte.
    /// </summary>
    public override void ReadInput(MessageInput input)
    {
    }

    public override void Run(QorClient client)
    {
        client.Reconnected();
        client.DispatchEvent(new ReconnectSuccessEvent(client));
    }

    public override string ToString() => "RECONNECT SUCCESS";
}

public sealed class ReconnectErrorServerMessage : ReasonServerMessage
{
    public override void Run(QorClient client) =>
        client.DispatchEvent(new ReconnectErrorEvent(client, (ReconnectFailedReason)Reason, Details));

    public override string ToString() => "RECONNECT ERROR";
}

public sealed class LogoutServerMessage : ReasonServerMessage
{
    public override void Run(QorClient client)
    {
        client.EndedByServer();
        // Queued after EndedByServer for the same reason as a login error: the queue is cleared
        // there.
        client.DispatchEvent(new DisconnectEvent(client, (LogoutReason)Reason, Details));
    }

    public override string ToString() => $"LOGOUT reason: {Reason}, details: {MessageTracer.Trace(Details)}";
}

public sealed class UserServerMessage : ServerMessage
{
    private object? _message;

    /// <summary>
    /// Refused while decoding, so null shows up as a failed frame and doesn't reach the message
    /// handlers.
    /// </summary>
    public override void ReadInput(MessageInput input) =>
        _message = input.ReadObject() ?? throw new ArgumentException("a user message can't be null");

    public override void Run(QorClient client) => client.DispatchEvent(new MessageEvent(client, _message));

    public override string ToString() => $"{_message?.GetType().Name} {MessageTracer.Trace(_message)}";
}

public sealed class PingServerMessage : ServerMessage
{
    public override void ReadInput(MessageInput input)
    {
    }

    /// <summary>
    /// Without force the pong leaves in the owner's next Update, so an owner that stops updating
    /// also stops answering pings.
    /// </summary>
    public override void Run(QorClient client) => client.SendMessage(new PongClientMessage(), force: false);

    public override string ToString() => "PING";
}

public sealed class PongServerMessage : ServerMessage
{
    private long _sentTime;

    /// <summary>
    /// The value that this client put into its ping.
    /// </summary>
    public override void ReadInput(MessageInput input) => _sentTime = input.ReadLong();

    public override void Run(QorClient client) => client.HeartbeatService.UpdateNetDelay(_sentTime);
}
