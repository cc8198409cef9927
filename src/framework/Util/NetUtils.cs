using System.Net;
using System.Net.Sockets;

namespace ZelkCommons.Util;

public static class NetUtils
{
    /// <summary>The IPv4 address behind a host name or an address text. Waits for the name server, and fails when there is none.</summary>
    public static IPEndPoint FindEndPoint(string host, int port)
    {
        if (IPAddress.TryParse(host, out var address)) return new IPEndPoint(address, port);
        address = Dns.GetHostAddresses(host).FirstOrDefault(found => found.AddressFamily != AddressFamily.InterNetworkV6)
            ?? throw new SocketException((int)SocketError.HostNotFound);
        return new IPEndPoint(address, port);
    }
}
