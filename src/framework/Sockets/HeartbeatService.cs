/*
 * Watches a client's connection from a timer. The client reports traffic through the Notify
 * methods, which record when something was last sent or received; each tick compares these times
 * with the settings and sends a ping, closes the connection or does nothing. The timer is created,
 * removed and checked under the client's ConnectionLock. Answers to pings also yield the network
 * delay, which extends the wait before closing.
 */
namespace Vantor.Qor.Client.Service;

/// <summary>Sends a ping after some silence, and closes the connection when it stays unanswered.</summary>
public sealed class HeartbeatService(QorClient client)
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<HeartbeatService>();

    /// <summary>
    /// Written and read on different threads, so access goes through Interlocked, which keeps a
    /// 64-bit value whole on 32-bit platforms too.
    /// </summary>
    private long _lastMessageSentTime, _lastMessageReceiveTime, _netDelayInMillis;
    private long _pingValue, _pingTime;
    private volatile bool _pingSent;
    /// <summary>
    /// Set while a frame is being processed, so that Beat doesn't take slow processing for a silent
    /// server.
    /// </summary>
    private volatile bool _decoding;
    private Timer? _heartbeatTimer;

    public bool HeartbeatLogging { get; set; }

    // Intervals use a clock that never jumps; the wall clock only travels in the ping.
    private static long Now => Environment.TickCount64;

    public static long GetNowInMillis() => DateTime.Now.Ticks / TimeSpan.TicksPerMillisecond;

    public void Start()
    {
        if (!client.Settings.EnableHeartbeat) return;
        _decoding = _pingSent = false;
        lock (client.ConnectionLock)
        {
            // A second Start keeps the running timer and its recorded times; after Stop they begin
            // anew.
            if (_heartbeatTimer == null)
            {
                Interlocked.Exchange(ref _lastMessageSentTime, Now);
                Interlocked.Exchange(ref _lastMessageReceiveTime, Now);
                _heartbeatTimer = new Timer(_ => OnHeartbeatTick(), null, client.Settings.TimerInterval, client.Settings.TimerInterval);
            }
        }
        // The first ping goes out at once, without waiting for a tick.
        CheckSocket();
    }

    public void Stop()
    {
        lock (client.ConnectionLock)
        {
            _heartbeatTimer?.Dispose();
            _heartbeatTimer = null;
        }
    }

    public void CheckSocket()
    {
        Log("CheckSocket");
        // Set before sending, so that a quick answer can clear it and isn't overwritten
        // afterwards.
        _pingSent = true;
        var value = GetNowInMillis();
        // The wall-clock value identifies the ping when its answer comes back, while the delay is
        // counted from this time.
        Interlocked.Exchange(ref _pingTime, Now);
        Interlocked.Exchange(ref _pingValue, value);
        client.SendMessage(new PingClientMessage(value), force: true);
    }

    public void NotifyRequestSent()
    {
        Log("NotifyRequestSent");
        Interlocked.Exchange(ref _lastMessageSentTime, Now);
    }

    public void NotifyResponseReceived()
    {
        Log("NotifyResponseReceived");
        Interlocked.Exchange(ref _lastMessageReceiveTime, Now);
        // Any received bytes count as an answer, not just the pong.
        _pingSent = false;
    }

    public void NotifyStartFrameDecoded()
    {
        Log("NotifyStartFrameDecoded");
        _decoding = true;
    }

    public void NotifyEndFrameDecoded()
    {
        Log("NotifyEndFrameDecoded");
        if (!_decoding) return;
        // Silence is counted from the end of processing, so the time spent on a long frame isn't
        // held against the server.
        Interlocked.Exchange(ref _lastMessageReceiveTime, Now);
        _decoding = false;
    }

    /// <summary>Measures the delay from the answer to the last ping. The time of sending is known for that one only.</summary>
    public void UpdateNetDelay(long sentTime)
    {
        Log("UpdateNetDelay");
        // After pings with the values 1000 and 6000, a late answer that carries 1000 is ignored.
        if (sentTime == Interlocked.Read(ref _pingValue))
            Interlocked.Exchange(ref _netDelayInMillis, Now - Interlocked.Read(ref _pingTime));
    }

    private void OnHeartbeatTick()
    {
        lock (client.ConnectionLock)
        {
            // A tick can be on its way while the timer is stopped.
            if (_heartbeatTimer != null) Beat(client.Settings);
        }
    }

    private void Beat(ClientSettings settings)
    {
        var received = Now - Interlocked.Read(ref _lastMessageReceiveTime);
        var sent = Now - Interlocked.Read(ref _lastMessageSentTime);
        Log($"OnHeartbeatTick: received {received} sent {sent}");
        // With an interval of 5000, an idle time-out of 3000 and a measured delay of 40, the
        // connection is closed once nothing has come in for 8040 ms.
        if (!_decoding && _pingSent && received >= settings.HeartbeatInterval + settings.IdleTimeout + Interlocked.Read(ref _netDelayInMillis))
        {
            Log($"close diff: {received}");
            client.CloseConnection();
        }
        else if (!_pingSent && (settings.HeartbeatInterval < received || settings.HeartbeatInterval < sent))
        {
            // Silence in one direction is enough: a client that receives a lot but has sent
            // nothing for longer than the interval pings too.
            CheckSocket();
        }
    }

    private void Log(string text)
    {
        if (HeartbeatLogging) _logger.Debug(text);
    }
}
