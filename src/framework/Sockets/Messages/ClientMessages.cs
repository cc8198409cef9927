/*
 * Holds the messages that a client can send. Each calls the base method first, which writes the
 * code byte, and then adds its fields; their order is the wire format, since the payload doesn't
 * name them. QorClient.SendNow traces the ToString text of each message but a ping, so a secret
 * must not appear in it.
 */
using Vantor.Qor.Client.Util;

namespace Vantor.Qor.Client.Net.Client;

public sealed class LoginClientMessage(string zone, string login, string password, object? data) : ClientMessage(ClientMessageType.LOGIN)
{
    public override void WriteOutput(MessageOutput output)
    {
        base.WriteOutput(output);
        output.WriteUtf(zone);
        output.WriteUtf(login);
        output.WriteUtf(password);
        output.WriteObject(data);
    }

    /// <summary>
    /// The password is replaced by a fixed mask, which doesn't give away its length either.
    /// </summary>
    public override string ToString() => $"LOGIN zone: {zone}, login: {login}, password: ***, data: {MessageTracer.Trace(data)}";
}

public sealed class ReconnectClientMessage(string zoneId, string userId, string reconnectKey) : ClientMessage(ClientMessageType.RECONNECT)
{
    public override void WriteOutput(MessageOutput output)
    {
        base.WriteOutput(output);
        output.WriteUtf(zoneId);
        output.WriteUtf(userId);
        output.WriteUtf(reconnectKey);
    }

    /// <summary>
    /// Shows no fields, because one of them is the key that lets a session continue.
    /// </summary>
    public override string ToString() => "RECONNECT";
}

/// <summary>
/// Has no fields, so its payload is the code byte alone. The client sends it when it closes a live
/// session itself.
/// </summary>
public sealed class LogoutClientMessage() : ClientMessage(ClientMessageType.LOGOUT)
{
    public override string ToString() => "LOGOUT";
}

public sealed class ZoneClientMessage(object? message) : ClientMessage(ClientMessageType.ZONE_MESSAGE)
{
    public override void WriteOutput(MessageOutput output)
    {
        base.WriteOutput(output);
        output.WriteObject(message);
    }

    /// <summary>
    /// For null, the type name is left empty and the trace reads null.
    /// </summary>
    public override string ToString() => $"ZONE {message?.GetType().Name} {MessageTracer.Trace(message)}";
}

public sealed class RoomClientMessage(string roomId, object? message) : ClientMessage(ClientMessageType.ROOM_MESSAGE)
{
    public override void WriteOutput(MessageOutput output)
    {
        base.WriteOutput(output);
        output.WriteUtf(roomId);
        output.WriteObject(message);
    }

    public override string ToString() => $"ROOM {message?.GetType().Name} {MessageTracer.Trace(message)}, qorRoomId={roomId}";
}

/// <summary>
/// The time is a wall-clock value that HeartbeatService compares with the one in the pong, to match
/// an answer to its ping.
/// </summary>
public sealed class PingClientMessage(long sentTime) : ClientMessage(ClientMessageType.PING), INotOrderedMessage
{
    public override void WriteOutput(MessageOutput output)
    {
        base.WriteOutput(output);
        output.WriteLong(sentTime);
    }

    public override string ToString() => $"PING {sentTime}";
}

/// <summary>
/// Answers a ping from the server and carries no time, so its payload is just the code byte.
/// </summary>
public sealed class PongClientMessage() : ClientMessage(ClientMessageType.PONG), INotOrderedMessage;

public sealed class HeartbeatClientMessage() : ClientMessage(ClientMessageType.HEARTBEAT), INotOrderedMessage;
