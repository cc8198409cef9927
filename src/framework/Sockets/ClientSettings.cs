namespace Vantor.Qor.Client;

public sealed class ClientSettings
{
    public const long DEFAULT_HEARTBEAT_INTERVAL = 2000;
    public const long DEFAULT_TIMER_INTERVAL = 300;
    public const long DEFAULT_IDLE_TIMEOUT = 2000;
    public const bool DEFAULT_ENABLE_HEARTBEAT = true;
    public const int DEFAULT_CONNECT_TIMEOUT = 10000;
    public const long DEFAULT_MIN_SIZE_TO_COMPRESS = 1024;

    /// <summary>Milliseconds of silence after which a ping is sent.</summary>
    public long HeartbeatInterval { get; set; } = DEFAULT_HEARTBEAT_INTERVAL;
    public long TimerInterval { get; set; } = DEFAULT_TIMER_INTERVAL;

    /// <summary>How much longer than the heartbeat interval a ping may stay unanswered.</summary>
    public long IdleTimeout { get; set; } = DEFAULT_IDLE_TIMEOUT;
    public bool EnableHeartbeat { get; set; } = DEFAULT_ENABLE_HEARTBEAT;
    public int ConnectTimeout { get; set; } = DEFAULT_CONNECT_TIMEOUT;
    public long MinSizeToCompress { get; set; } = DEFAULT_MIN_SIZE_TO_COMPRESS;
}

public enum ClientState
{
    CONNECTING = 0,
    RECONNECTING = 1,
    CONNECTED = 2,
    DISCONNECTING = 3,
    DISCONNECTED = 4,
}
