/*
 * Defines what a received message does and creates it from its code. MessageCodec calls Create and
 * then ReadInput; QorClient calls Run afterwards, holding its ConnectionLock. Run should therefore
 * be short, since sending and closing wait for it.
 */
namespace Vantor.Qor.Client.Net.Server;

/// <summary>A message from the server; it acts on the client on the thread that received it.</summary>
public abstract class ServerMessage
{
    public abstract void Run(QorClient client);
    public abstract void ReadInput(MessageInput input);

    public override string ToString() => GetType().FullName!;
}

public static class ServerMessageType
{
    public const int LOGIN_SUCCESS = 1;
    public const int LOGIN_ERROR = 2;
    public const int RECONNECT_SUCCESS = 3;
    public const int RECONNECT_ERROR = 4;
    public const int LOGOUT_SUCCESS = 5;
    public const int USER_MESSAGE = 6;
    public const int PING = 8;
    public const int PONG = 9;

    /// <summary>
    /// Holds factories and not instances, because a message keeps its fields and each frame needs
    /// an object of its own. A new code needs an entry here besides its constant.
    /// </summary>
    private static readonly Dictionary<int, Func<ServerMessage>> _types = new()
    {
        [LOGIN_SUCCESS] = () => new LoginSuccessServerMessage(),
        [LOGIN_ERROR] = () => new LoginErrorServerMessage(),
        [RECONNECT_SUCCESS] = () => new ReconnectSuccessServerMessage(),
        [RECONNECT_ERROR] = () => new ReconnectErrorServerMessage(),
        [LOGOUT_SUCCESS] = () => new LogoutServerMessage(),
        [USER_MESSAGE] = () => new UserServerMessage(),
        [PING] = () => new PingServerMessage(),
        [PONG] = () => new PongServerMessage(),
    };

    /// <summary>
    /// An unknown code fails the frame but not the connection: the client reports a
    /// ClientExceptionEvent and goes on receiving.
    /// </summary>
    public static ServerMessage Create(int code) =>
        _types.TryGetValue(code, out var create) ? create() : throw new ArgumentException($"server message type not found: {code}");
}
