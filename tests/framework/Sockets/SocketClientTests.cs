/*
 * Runs a real client against SocketPeer, a server on this machine that each test plays by hand.
 * The client works only when Update is called: that sends queued messages and lets events come
 * through, so the helpers keep calling it while they wait. Listeners set up in the constructor
 * write each event as a line into _events, and Expect compares and empties that list. A test
 * normally starts with LogIn, or with Connect if the server's answer to the login is what it
 * examines.
 */
using System.Diagnostics;
using System.Net.Sockets;
using System.Net;
using NLog.Config;
using NLog.Targets;
using NLog;
using Vantor.Qor.Client.Util;

namespace Noxel.Tests.Snapshot;

public sealed class SocketClientTests : IDisposable
{
    private readonly SocketPeer _peer = new();

    // Long waits, so that a busy machine never looks like a silent server. Tests of time-outs shorten them.
    private readonly QorClient _client = new(new ClientSettings { HeartbeatInterval = 60_000, TimerInterval = 20, ConnectTimeout = 60_000 });
    private readonly List<string> _events = [];
    /// <summary>
    /// Includes the full text of exceptions, so the test for secrets also sees what they would give
    /// away.
    /// </summary>
    private readonly MemoryTarget _log = new() { Layout = "${message} ${exception:format=toString}" };

    public SocketClientTests()
    {
        TransferRecords.Register();
        var logging = new LoggingConfiguration();
        logging.AddRuleForAllLevels(_log);
        // NLog's configuration belongs to the process, which is why Dispose resets it.
        LogManager.Configuration = logging;
        _client.AddEventListener<ConnectSuccessEvent>(e => _events.Add($"connected {e.UserId} {e.Data}"));
        _client.AddEventListener<ConnectErrorEvent>(e => _events.Add($"refused {e.Code}"));
        _client.AddEventListener<ReconnectSuccessEvent>(_ => _events.Add("reconnected"));
        _client.AddEventListener<ReconnectErrorEvent>(e => _events.Add($"not reconnected {e.Reason}"));
        _client.AddEventListener<DisconnectEvent>(e => _events.Add($"logged out {e.Reason}"));
        _client.AddEventListener<ConnectionLostEvent>(_ => _events.Add("lost"));
        _client.AddEventListener<ClientExceptionEvent>(e => _events.Add($"error {e.Exception.InnerException?.Message}"));
        _client.AddMessageHandler<string>(text => _events.Add($"said {text.Length}"));
        // Called for strings as well, after the handler above, so each text message adds two
        // lines: "said" and "any String".
        _client.AddMessageHandler<object>(message => _events.Add($"any {message.GetType().Name}"));
    }

    public void Dispose()
    {
        _client.CloseConnection();
        _peer.Dispose();
        LogManager.Configuration = null;
    }

    [Fact]
    public void Login_messages_reconnect_and_logout_go_through()
    {
        LogIn();
        _client.Send("hello", room: "attic");
        _client.Send(new string('x', 1200));
        // Send only puts messages in a queue; this call sends both.
        _client.Update();
        var (counter, compressed, room) = _peer.Receive();
        // The login was frame 1 on this connection, so the count goes on with 2. The short message
        // goes uncompressed, the one of 1200 characters compressed.
        Assert.Equal((2, false), (counter, compressed));
        Assert.Equal("7 attic hello", $"{room.ReadByte()} {room.ReadUtf8String()} {new MessageInput(room).ReadObject()}");
        // The pattern only gives the received frame a name, so that two of its parts can be
        // compared in one expression.
        Assert.Equal((3, true), (_peer.Receive() is var zone ? (zone.Counter, zone.Compressed) : default));

        // These messages come in pieces, compressed, or longer than the first receive buffer.
        _peer.Send(output => { output.WriteByte(6); output.WriteObject("in pieces"); }, piece: 3);
        _peer.Send(output => { output.WriteByte(6); output.WriteObject(new string('y', 20_000)); });
        _peer.Send(output => { output.WriteByte(6); output.WriteObject(new string('z', 30_000)); }, compress: true);
        Expect("said 9", "any String", "said 20000", "any String", "said 30000", "any String");

        _client.Reconnect();
        _peer.Accept();
        var again = Received();
        // A new connection counts from 1 again. The client identifies itself with the user id and
        // key from its login, not with the password.
        Assert.Equal((1, 3, "house", "u7", "the-reconnect-key"),
            (again.Counter, again.Payload.ReadByte(), again.Payload.ReadUtf8String(), again.Payload.ReadUtf8String(), again.Payload.ReadUtf8String()));
        _peer.Send(output => output.WriteByte(3));
        Expect("reconnected");

        _peer.Send(output => { output.WriteByte(5); output.WriteInt(6); output.WriteObject(null); });
        Expect("logged out MAINTENANCE");
        Assert.Equal(ClientState.DISCONNECTED, _client.State);
    }

    [Fact]
    public void A_refused_login_tells_the_servers_reason()
    {
        Connect();
        _peer.Send(output => { output.WriteByte(2); output.WriteInt(3); output.WriteObject("no"); });
        Expect("refused AUTH_FAILED");
        Assert.Equal(ClientState.DISCONNECTED, _client.State);
    }

    [Fact]
    public void A_damaged_frame_is_reported_and_the_next_one_works()
    {
        LogIn();
        // Three faults in a row: a wrong checksum, an unknown message type and a text that breaks
        // off. Each must give one error and leave the connection open.
        _peer.Send(output => { output.WriteByte(6); output.WriteObject("a"); }, damage: true);
        _peer.Send(output => output.WriteByte(7));
        // The first frame ends in the middle of a text.
        _peer.SendTogether(output => { output.WriteByte(6); output.WriteByte(11); }, output => { output.WriteByte(6); output.WriteObject("b"); });
        // Three errors and the two lines for "b". Only the start of the first is compared, because
        // the checksums follow it.
        UpdateUntil(() => _events.Count == 5);
        Assert.StartsWith("error invalid crc32, calculated: ", _events[0]);
        Assert.Equal(["error server message type not found: 7", "error failed message Decode: Vantor.Qor.Client.Net.Server.UserServerMessage",
            "said 1", "any String"], _events[1..]);
    }

    [Theory]
    [InlineData("lies about the length")]
    [InlineData("goes away")]
    [InlineData("stalls")]
    public void A_server_that_fails_ends_the_connection(string how)
    {
        LogIn();
        switch (how)
        {
            // Announces 2,147,483,647 bytes, the largest int. The client must drop the connection
            // rather than wait for them.
            case "lies about the length": _peer.SendRaw(0x7f, 0xff, 0xff, 0xff); break;
            case "goes away": _peer.Hang(); break;
            case "stalls": LosePatience(); break;
        }
        Expect("lost");
        Assert.Equal(ClientState.DISCONNECTED, _client.State);
    }

    [Fact]
    public void A_server_that_never_answers_the_login_is_given_up()
    {
        Connect();
        // The connection stands but the login is unanswered, so the client reports a refused login
        // and not a lost connection.
        LosePatience();
        Expect("refused TIMEOUT");
    }

    [Fact]
    public void Connecting_to_a_port_without_a_server_fails()
    {
        // Holds a port without listening on it.
        using var deaf = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        // Port 0 lets the system choose a free port. Holding it keeps other programs from
        // listening there during the test.
        deaf.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        _client.Connect("127.0.0.1", ((IPEndPoint)deaf.LocalEndPoint!).Port, "house", "ann", "pass-word", null);
        Expect("refused UNDEFINED");
    }

    [Fact]
    public void An_attempt_that_takes_too_long_is_given_up_once()
    {
        // With no time allowed, the first Update gives up. Closing afterwards must not report the
        // same attempt again.
        _client.Settings.ConnectTimeout = 0;
        _client.Connect("127.0.0.1", _peer.Port, "house", "ann", "pass-word", null);
        _client.Update();
        _client.CloseConnection();
        Expect("refused TIMEOUT");
        Assert.Equal(ClientState.DISCONNECTED, _client.State);
    }

    [Fact]
    public void A_message_for_the_lost_connection_does_not_disturb_the_next()
    {
        LogIn();
        // Reconnects from inside the event, while "too late" was queued for the old connection.
        // The first frame on the new one must be the reconnect request, type 3 with count 1.
        _client.AddEventListener<ConnectionLostEvent>(_ => _client.Reconnect());
        _client.CloseConnection();
        _client.Send("too late");
        _client.Update();
        _peer.Accept();
        var first = Received();
        Assert.Equal((1, 3), (first.Counter, first.Payload.ReadByte()));
        _peer.Send(output => output.WriteByte(3));
        Expect("lost", "reconnected");
    }

    [Fact]
    public void A_connection_that_several_threads_close_is_lost_once()
    {
        // A race shows only by chance, hence the 50 rounds. The server hangs up while four calls
        // close the client, and just one "lost" may result. The further Update gives a second one
        // the chance to appear.
        for (var round = 0; round < 50; round++)
        {
            LogIn();
            Parallel.Invoke([_peer.Hang, .. Enumerable.Repeat(_client.CloseConnection, 4)]);
            Expect("lost");
            _client.Update();
            Assert.Empty(_events);
        }
    }

    [Fact]
    public void Messages_after_a_logout_are_ignored()
    {
        LogIn();
        // Sent in one go, so the client may already hold the later frames when it handles the
        // logout. Neither the text nor the answer to a reconnect may have any effect.
        _peer.SendTogether(
            output => { output.WriteByte(5); output.WriteInt(4); output.WriteObject(null); },
            output => { output.WriteByte(6); output.WriteObject("after the end"); },
            output => output.WriteByte(3));
        Expect("logged out IDLE_TIMEOUT");
        _client.Update();
        Assert.Empty(_events);
        Assert.Equal(ClientState.DISCONNECTED, _client.State);
    }

    [Fact]
    public void No_secret_reaches_the_log()
    {
        // Makes the client log raw bytes, so the secrets are searched for below as hex text as
        // well as in plain form.
        _client.DumpHexEnabled = true;
        Connect();
        // An answer that leads to one event before the proper login follows. It holds the key too,
        // which must not get out this way either.
        _peer.Send(output => { output.WriteByte(1); output.WriteUtf("u7"); output.WriteByte(99); output.WriteUtf("the-reconnect-key"); });
        UpdateUntil(() => _events.Count == 1);
        _peer.LogIn();
        UpdateUntil(() => _events.Count == 2);
        var log = string.Concat(_log.Logs);
        // Shows that the login was logged at all; with an empty log the checks below would prove
        // nothing.
        Assert.Contains("LOGIN zone: house, login: ann, password: ***", log);
        foreach (var secret in new[] { "pass-word", "the-reconnect-key" })
        {
            Assert.DoesNotContain(secret, log, StringComparison.Ordinal);
            Assert.DoesNotContain(Convert.ToHexStringLower(System.Text.Encoding.UTF8.GetBytes(secret)), log, StringComparison.Ordinal);
        }
    }

    [Fact]
    public void A_logout_frame_has_exactly_these_bytes()
    {
        var codec = new MessageCodec(1024);
        // 14 bytes, and the leading 0000000a is 10, the number of bytes after it. Encoding and
        // decoding with the same codec would not reveal a change that servers could no longer
        // read.
        Assert.Equal("0000000aa2681b02000000010005", codec.Encode(new LogoutClientMessage()).ToString());
    }

    /// <summary>
    /// Returns with the login frame read and checked but not answered, so the test can choose the
    /// answer.
    /// </summary>
    private void Connect()
    {
        _client.Connect("127.0.0.1", _peer.Port, "house", "ann", "pass-word", 5);
        _peer.Accept();
        var (counter, _, login) = Received();
        Assert.Equal((1, 1, "house", "ann", "pass-word"),
            (counter, login.ReadByte(), login.ReadUtf8String(), login.ReadUtf8String(), login.ReadUtf8String()));
    }

    /// <summary>
    /// To be called once the connection stands, so that the short waits cannot disturb the
    /// handshake. The client must take up the new values while connected.
    /// </summary>
    private void LosePatience() => _client.Settings.HeartbeatInterval = _client.Settings.IdleTimeout = 100;

    /// <summary>
    /// Expect removes the "connected" line, so tests begin with an empty list.
    /// </summary>
    private void LogIn()
    {
        Connect();
        _peer.LogIn();
        Expect("connected u7 welcome");
    }

    /// <summary>Updates the client while waiting for its message, because it sends queued messages only then.</summary>
    private (int Counter, bool Compressed, ByteBuffer Payload) Received()
    {
        // Receive blocks, so it runs on another thread while this one keeps the client going.
        var receiving = Task.Run(_peer.Receive);
        UpdateUntil(() => receiving.IsCompleted);
        return receiving.Result;
    }

    /// <summary>
    /// Waits for enough events, then wants exactly these in this order, so an extra one that has
    /// arrived by then fails too. It does not wait for later ones; tests that rule those out call
    /// Update again and check the list.
    /// </summary>
    private void Expect(params string[] events)
    {
        UpdateUntil(() => _events.Count >= events.Length);
        Assert.Equal(events, _events);
        _events.Clear();
    }

    private void UpdateUntil(Func<bool> done)
    {
        // The condition is checked before each Update, so nothing is updated if it already holds.
        // After 60 seconds the test fails with the events so far instead of hanging.
        for (var start = Stopwatch.StartNew(); !done(); Thread.Sleep(2))
        {
            Assert.True(start.Elapsed < TimeSpan.FromSeconds(60), $"nothing came; so far: {string.Join(", ", _events)}");
            _client.Update();
        }
    }
}
