namespace Vantor.Qor.Client.Net.Client;

/// <summary>A message to the server: its code in one byte, then its fields.</summary>
public abstract class ClientMessage(int code)
{
    private readonly int _code = code;

    public virtual void WriteOutput(MessageOutput output) => output.WriteByte((byte)_code);

    public override string ToString() => GetType().FullName!;
}

/// <summary>Marks messages that are sent without a running number.</summary>
public interface INotOrderedMessage;

public static class ClientMessageType
{
    public const int LOGIN = 1;
    public const int RECONNECT = 3;
    public const int LOGOUT = 5;
    public const int ZONE_MESSAGE = 6;
    public const int ROOM_MESSAGE = 7;
    public const int PING = 8;
    public const int PONG = 9;
    public const int HEARTBEAT = 10;
}
