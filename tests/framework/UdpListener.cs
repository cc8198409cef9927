/*
 * Binds a UDP socket to a loopback port that the system picks and hands over datagrams as UTF-8
 * text; Receive blocks until one is there and throws after 5 seconds without any.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Framework.Tests;

/// <summary>Receives datagrams on a free port of this machine.</summary>
public sealed class UdpListener : IDisposable
{
    private readonly UdpClient _client = new(new IPEndPoint(IPAddress.Loopback, 0)) { Client = { ReceiveTimeout = 5000 } };

    public int Port => ((IPEndPoint)_client.Client.LocalEndPoint!).Port;
    public bool HasMore => _client.Available > 0;

    public string Receive()
    {
        IPEndPoint? from = null;
        return Encoding.UTF8.GetString(_client.Receive(ref from));
    }

    public void Dispose() => _client.Dispose();
}
