using System.Net.Sockets;

namespace Vantor.Qor.Client.Util;

public static class SocketErrorUtils
{
    /// <summary>Whether the connection is gone, rather than one call on it having failed.</summary>
    public static bool IsSocketError(SocketError code) => code is
        SocketError.NetworkDown or SocketError.NetworkUnreachable or SocketError.NetworkReset or SocketError.ConnectionAborted or
        SocketError.ConnectionReset or SocketError.NotConnected or SocketError.Shutdown or SocketError.TimedOut or
        SocketError.ConnectionRefused or SocketError.HostDown or SocketError.HostNotFound;
}
