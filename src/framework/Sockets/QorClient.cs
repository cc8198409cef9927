/*
 * Runs a TCP session. Connect and Reconnect go through Open; ConnectAsync then queues the
 * greeting, starts the heartbeat and the receive loop, and ProcessFrame lets each decoded message
 * act on the client. Events and unforced messages wait in the action queue until Update.
 * Background tasks compare their own socket with _socket, so leftovers of an older connection drop
 * out. Methods that hold ConnectionLock call others that take it again. When a connection ends,
 * the queue is cleared before the final event is added, which is why that event survives.
 */
using System.Net.Sockets;
using Vantor.Qor.Client.Util;

namespace Vantor.Qor.Client;

/// <summary>
/// A connection to the real-time server. Sockets and timers work on threads of their own; the owner's listeners are called on
/// the owner's thread, inside <see cref="Update"/>. The game doesn't use this client: it calls its server by HTTP.
/// </summary>
public sealed class QorClient
{
    /// <summary>
    /// One second, in the unit that Socket.Poll expects.
    /// </summary>
    private const int WritableTimeoutMicros = 1_000_000;
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<QorClient>();
    private static int _nextId;

    /// <summary>
    /// The first client gets 0.
    /// </summary>
    private readonly string _id = (Interlocked.Increment(ref _nextId) - 1).ToString();
    private readonly ActionQueue _actionQueue = new();
    private readonly EventDispatcher _eventDispatcher = new();
    private readonly MessageDispatcher _messageDispatcher = new();
    private readonly MessageCodec _codec;
    /// <summary>
    /// The end of the chain of sends; it is replaced under ConnectionLock, and the next send waits
    /// for it.
    /// </summary>
    private Task _lastSend = Task.CompletedTask;
    private volatile Socket? _socket;
    /// <summary>
    /// Set while a socket is being connected, and null otherwise.
    /// </summary>
    private volatile ConnectTimer? _connectTimer;
    private volatile ClientState _state = ClientState.DISCONNECTED;
    /// <summary>
    /// Tells whether a login or reconnect message has been taken up for the current socket; until
    /// then SendNow drops everything else but pings.
    /// </summary>
    private volatile bool _greeted;
    private string _host = "";
    private int _port;

    public QorClient(ClientSettings? settings = null)
    {
        Settings = settings ?? new ClientSettings();
        HeartbeatService = new HeartbeatService(this);
        _codec = new MessageCodec(Settings.MinSizeToCompress);
        // User messages arrive as ordinary events, and this listener passes them on, so their
        // handlers run inside Update as well.
        AddEventListener<MessageEvent>(e => _messageDispatcher.FireUserMessage(e.Message));
    }

    public ClientState State
    {
        get => _state;
        private set => _state = value;
    }

    public string UserId { get; private set; } = "";
    public string ReconnectKey { get; private set; } = "";
    public string Zone { get; private set; } = "";

    /// <summary>Writes the bytes of frames to the log, but never those that hold a secret.</summary>
    public bool DumpHexEnabled { get; set; }
    public ClientSettings Settings { get; }
    public HeartbeatService HeartbeatService { get; }

    public bool HeartbeatLogging
    {
        get => HeartbeatService.HeartbeatLogging;
        set => HeartbeatService.HeartbeatLogging = value;
    }

    /// <summary>Held while a connection is started, used or ended, so that each connection ends, and reports its end, only once.</summary>
    internal Lock ConnectionLock { get; } = new();

    public void Connect(string host, int port, string zone, string login, string password, object? loginData)
    {
        (_host, _port, Zone) = (host, port, zone);
        // Stays set until LoggedIn, so after a failed login error texts don't quote frames either.
        _codec.LoginPending = true;
        Open(ClientState.CONNECTING, () => new LoginClientMessage(zone, login, password, loginData));
    }

    /// <summary>Continues the last session, with the key that the server gave for it.</summary>
    public void Reconnect() => Open(ClientState.RECONNECTING, () => new ReconnectClientMessage(Zone, UserId, ReconnectKey));

    /// <summary>Sends to the room, or to the whole zone without one.</summary>
    public void Send(object message, string? room = null, bool force = false) =>
        SendMessage(room == null ? new ZoneClientMessage(message) : new RoomClientMessage(room, message), force);

    /// <summary>Runs all that has to happen on the owner's thread. The owner must call this regularly.</summary>
    public void Update()
    {
        // Caught here, so that a failing action doesn't skip the time-out check below.
        try
        {
            _actionQueue.ExecuteActions();
        }
        catch (Exception error)
        {
            _logger.Error($"qor client({_id}) update error while execute actions", error);
        }
        // Works on a local copy, because another thread can clear the field; the test is repeated
        // under the lock before anything is closed.
        if (_connectTimer is not { } timer || !timer.IsTimeout()) return;
        try
        {
            lock (ConnectionLock)
            {
                // The connection may have been established at the last moment.
                if (_connectTimer != timer) return;
                // Clears _socket first, so the connect call that fails because of this finds
                // itself replaced and doesn't report a second error.
                CloseSocket();
                if (timer.Reconnect) FailReconnect(ReconnectFailedReason.TIMEOUT, null);
                else FailConnect(LoginFailedReason.TIMEOUT, null);
            }
        }
        catch (Exception error)
        {
            _logger.Error($"qor client ({_id}) error while process connection timeout timer", error);
        }
    }

    /// <summary>Sends a ping as soon as the socket can send; closes the connection if it can't.</summary>
    public void CheckSocket()
    {
        // Remembered because polling can take a second; a connection that was opened meanwhile
        // must not be closed for the failure of this one.
        var socket = _socket;
        try
        {
            if (socket is { Connected: true } && socket.Poll(WritableTimeoutMicros, SelectMode.SelectWrite))
            {
                HeartbeatService.CheckSocket();
                return;
            }
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            _logger.Debug("CheckSocket failed", error);
        }
        lock (ConnectionLock)
        {
            if (_socket == socket) CloseConnection();
        }
    }

    public void CloseConnection()
    {
        lock (ConnectionLock)
        {
            // Read before DisposeConnection changes it, because it decides below which event is
            // reported.
            var state = State;
            // Sending the logout message has failed, while the connection is already being closed.
            if (state == ClientState.DISCONNECTING) return;
            if (_socket == null && state == ClientState.DISCONNECTED)
            {
                _logger.Trace($"QorClient({_id}) connection already closed");
                return;
            }
            _logger.Trace(LogRecord.Create($"QorClient({_id}) close connection").Tag("StackTrace", Environment.StackTrace));
            DisposeConnection();
            // A connection that breaks while the login answer is awaited gives a
            // ConnectErrorEvent, and an established one a ConnectionLostEvent.
            switch (state)
            {
                case ClientState.RECONNECTING: FailReconnect(ReconnectFailedReason.TIMEOUT, null); break;
                case ClientState.CONNECTING: FailConnect(LoginFailedReason.TIMEOUT, null); break;
                default: DispatchEvent(new ConnectionLostEvent(this)); break;
            }
        }
    }

    public void AddEventListener<T>(Event.EventHandler<T> handler) where T : ClientEvent => _eventDispatcher.AddEventListener(handler);

    public void RemoveEventListener<T>(Event.EventHandler<T> handler) where T : ClientEvent => _eventDispatcher.RemoveEventListener(handler);

    public void AddMessageHandler<T>(MessageHandler<T> handler) => AddMessageHandler(handler, typeof(T));

    public void AddMessageHandler(Delegate handler, Type type) => _messageDispatcher.Add(type, handler);

    public void AddMessageHandlersByType(Type type, IEnumerable<Delegate> handlers)
    {
        foreach (var handler in handlers) AddMessageHandler(handler, type);
    }

    public void RemoveMessageHandler<T>(MessageHandler<T> handler) => _messageDispatcher.Remove(typeof(T), handler);

    public void RemoveAllMessageHandler() => _messageDispatcher.Clear();

    public Dictionary<Type, List<Delegate>> GetMessageHandlers() => _messageDispatcher.GetHandlers();

    /// <summary>May be called from any thread; the listeners are called in the owner's next <see cref="Update"/>.</summary>
    public void DispatchEvent<T>(T clientEvent) where T : ClientEvent
    {
        var name = clientEvent.GetType().Name;
        _logger.Trace(clientEvent is MessageEvent
            ? LogRecord.Create($"Receive message from server {name}: '{clientEvent}'").Tag("DispatchMessageEvent", "true")
            : LogRecord.Create($"QorClient({_id}) dispatch Event {name}").Tag("DispatchNonMessageEvent", "true"));
        // An event that is still waiting is lost when the queue is cleared, as happens when a
        // connection is opened or closed.
        _actionQueue.Enqueue(() =>
        {
            try
            {
                _eventDispatcher.DispatchEvent(clientEvent);
            }
            catch (Exception error)
            {
                _logger.Warn(LogRecord.Create($"QorClient({_id}) dispatch Event exception {error.GetType().Name}").Exception(error));
            }
        });
    }

    /// <param name="force">Sends the message at once on the calling thread, instead of in the owner's next <see cref="Update"/>.</param>
    internal void SendMessage(ClientMessage message, bool force)
    {
        if (force)
        {
            SendNow(message);
            return;
        }
        // Whether the message can be sent is decided when the action runs, so one that was queued
        // before the connection ended is dropped.
        _actionQueue.Enqueue(() =>
        {
            try
            {
                SendNow(message);
            }
            catch (Exception error)
            {
                _logger.Error($"QorClient({_id}) exception while SendMessage", error);
            }
        });
    }

    /// <summary>
    /// Keeps what Reconnect sends later. The values outlast the connection, until the next
    /// successful login replaces them.
    /// </summary>
    internal void LoggedIn(string userId, string reconnectKey)
    {
        _codec.LoginPending = false;
        (UserId, ReconnectKey) = (userId, reconnectKey);
        // Written last: the field is volatile, so a thread that sees CONNECTED also sees the id
        // and key.
        State = ClientState.CONNECTED;
    }

    internal void Reconnected() => State = ClientState.CONNECTED;

    internal void EndedByServer()
    {
        // Set before DisposeConnection, which would answer with a logout message if the state were
        // still CONNECTED.
        State = ClientState.DISCONNECTED;
        DisposeConnection();
    }

    /// <summary>
    /// The greeting is created after the socket has connected, so a reconnect uses zone, user and
    /// key as they are then.
    /// </summary>
    private void Open(ClientState state, Func<ClientMessage> greeting)
    {
        // NoDelay sends small messages without waiting to gather more. The socket is created
        // before the lock, so a failure here leaves the current connection alone.
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        lock (ConnectionLock)
        {
            // Drops events and messages that belong to the last connection.
            _actionQueue.Clear();
            // The heartbeat of the last connection would close the new one, which has not received anything yet.
            HeartbeatService.Stop();
            CloseSocket();
            // Each connection numbers its messages from the start.
            _codec.ResetCounter();
            _socket = socket;
            _greeted = false;
            State = state;
            // The flag decides whether Update reports a time-out as a failed reconnect or as a
            // failed login.
            _connectTimer = new ConnectTimer(Settings.ConnectTimeout, state == ClientState.RECONNECTING);
        }
        // Not awaited: the task handles its own failures and reports them as events.
        _ = ConnectAsync(socket, state, greeting);
    }

    private async Task ConnectAsync(Socket socket, ClientState state, Func<ClientMessage> greeting)
    {
        try
        {
            await socket.ConnectAsync(_host, _port).ConfigureAwait(false);
            lock (ConnectionLock)
            {
                // The attempt was closed or replaced while it was connecting, and whoever did that
                // has taken care of the state.
                if (_socket != socket) return;
                // The limit covers the TCP connection alone; from here on the heartbeat notices a
                // silent server.
                DropConnectTimer();
                // Leaves in the owner's next Update. The heartbeat's first ping is forced and can
                // go out earlier, which SendNow allows.
                SendMessage(greeting(), force: false);
                HeartbeatService.Start();
            }
            // Started outside the lock, because the method runs on this thread until its first
            // wait.
            _ = ReceiveAsync(socket);
        }
        catch (Exception error)
        {
            lock (ConnectionLock)
            {
                // A newer attempt, or a time-out that was reported already, has replaced this one.
                if (_socket != socket) return;
                CloseSocket();
                if (state == ClientState.RECONNECTING) FailReconnect(ReconnectFailedReason.DISCONNECT, error);
                else FailConnect(LoginFailedReason.UNDEFINED, error);
            }
        }
    }

    private async Task ReceiveAsync(Socket socket)
    {
        try
        {
            // Each connection has its own receiver, so half a frame left by an old one can't mix
            // with new bytes.
            var receiver = new FrameReceiver(frame => ProcessFrame(socket, frame));
            while (_socket == socket && socket.Connected)
            {
                var count = await socket.ReceiveAsync(receiver.Free, SocketFlags.None).ConfigureAwait(false);
                // Checked again after the wait, so bytes from an old socket don't count as a sign
                // of life for the new connection.
                if (_socket != socket) return;
                // Zero bytes mean that the server has closed its side. The exception sends this
                // down the same path as other socket errors.
                if (count == 0) throw new SocketException((int)SocketError.ConnectionReset);
                HeartbeatService.NotifyResponseReceived();
                receiver.Received(count);
            }
        }
        catch (Exception error)
        {
            HandleSocketError(socket, error);
        }
    }

    /// <summary>
    /// Called by the receiver for each complete frame, on the receiving thread. The frame is a
    /// window into a buffer that is reused, so it has to be decoded before this returns.
    /// </summary>
    private void ProcessFrame(Socket socket, ByteBuffer frame)
    {
        // An earlier frame among the same bytes may have ended the connection.
        if (_socket != socket) return;
        HeartbeatService.NotifyStartFrameDecoded();
        try
        {
            // Made before decoding moves the cursor, but logged only when the message is known to hold no reconnect key.
            var dump = DumpHexEnabled ? frame.Length.ToString("x8") + frame : null;
            var message = _codec.Decode(frame);
            if (dump != null && message is not LoginSuccessServerMessage) _logger.Trace($"received {dump}");
            // Taken after decoding, so a long frame doesn't block senders while it is read.
            lock (ConnectionLock)
            {
                // The owner may have closed the connection or opened another one in the meantime.
                if (_socket == socket) message.Run(this);
            }
        }
        catch (Exception error)
        {
            // A frame that can't be processed costs only itself: the error is reported and the
            // loop goes on with the next frame.
            _logger.Error("process frame failed", error);
            DispatchEvent(new ClientExceptionEvent(this, error));
        }
        // Reached after a failure too; otherwise the heartbeat would go on believing that a frame
        // is being processed and wouldn't close a silent connection.
        HeartbeatService.NotifyEndFrameDecoded();
    }

    /// <summary>
    /// Drops the message without an error when there is no connection to carry it.
    /// </summary>
    private void SendNow(ClientMessage message)
    {
        // DISCONNECTING is let through, because the logout message is sent in that state.
        if (_socket == null || State == ClientState.DISCONNECTED) return;
        var isGreeting = message is LoginClientMessage or ReconnectClientMessage;
        // A message that was meant for the last connection would only break this one.
        if (!_greeted && !isGreeting && message is not PingClientMessage) return;
        if (message is not PingClientMessage) _logger.Trace($"SendMessage {message}");
        lock (ConnectionLock)
        {
            // Read again under the lock, since the socket can have been closed after the first
            // test.
            if (_socket is not { } socket) return;
            _greeted |= isGreeting;
            try
            {
                // Encoding takes the running number, so it shares the lock with the chain of
                // sends; two threads could otherwise put their numbers on the wire in the wrong
                // order.
                var frame = _codec.Encode(message);
                if (DumpHexEnabled && !isGreeting) _logger.Debug($"SEND {frame}");
                // Frames are sent one after the other, in the order of their numbers; otherwise their bytes could mix.
                _lastSend = SendAfterAsync(_lastSend, socket, frame);
                // Counts from the moment the frame joins the chain, not from when its bytes have
                // left.
                HeartbeatService.NotifyRequestSent();
            }
            catch (Exception error)
            {
                // A message that can't be encoded ends up here too; it is reported as a
                // ClientExceptionEvent and the connection stays open.
                HandleSocketError(socket, error);
            }
        }
    }

    /// <summary>
    /// Failures are caught inside, so a failed send still completes its task and lets the next one
    /// begin.
    /// </summary>
    private async Task SendAfterAsync(Task before, Socket socket, ByteBuffer frame)
    {
        await before.ConfigureAwait(false);
        try
        {
            // One call may send just part of the frame: if 20 of 33 bytes are taken, the loop goes
            // on with the other 13.
            var left = frame.InternalBuffer.AsMemory(0, frame.Length);
            while (left.Length > 0) left = left[await socket.SendAsync(left, SocketFlags.None).ConfigureAwait(false)..];
        }
        catch (Exception error)
        {
            // A send that fails because its socket was closed or replaced is no error of the
            // current connection, so it is merely logged.
            if (_socket == socket) HandleSocketError(socket, error);
            else _logger.Debug("Send complete, but socket already not actual", error);
        }
    }

    /// <summary>
    /// Callers hold ConnectionLock and have closed the socket. The event comes last, when the state
    /// is already DISCONNECTED.
    /// </summary>
    private void FailConnect(LoginFailedReason reason, object? details)
    {
        DropConnectTimer();
        Report($"Socket connect failed reason={reason}", reason == LoginFailedReason.TIMEOUT, details);
        State = ClientState.DISCONNECTED;
        HeartbeatService.Stop();
        DispatchEvent(new ConnectErrorEvent(this, reason, details));
    }

    /// <summary>
    /// The same for a reconnect, under the same conditions. User id and key are kept, so the owner
    /// can try again.
    /// </summary>
    private void FailReconnect(ReconnectFailedReason reason, object? details)
    {
        State = ClientState.DISCONNECTED;
        DropConnectTimer();
        Report($"Socket reconnect failed reason={reason}", reason == ReconnectFailedReason.TIMEOUT, details);
        HeartbeatService.Stop();
        DispatchEvent(new ReconnectErrorEvent(this, reason, details));
    }

    /// <summary>
    /// A time-out is logged as information and other failures as warnings; details appear in the
    /// log if they are an exception.
    /// </summary>
    private static void Report(string text, bool expected, object? details)
    {
        var record = LogRecord.Create(text);
        if (details is Exception error) record.Exception(error);
        if (expected) _logger.Info(record);
        else _logger.Warn(record);
    }

    private void DropConnectTimer()
    {
        // Clearing the field isn't enough: Update may hold the timer in a local variable, and once
        // disposed it no longer reports a time-out.
        _connectTimer?.Dispose();
        _connectTimer = null;
    }

    /// <summary>
    /// Ends the connection while the caller holds ConnectionLock. It queues no event itself; the
    /// caller does that afterwards.
    /// </summary>
    private void DisposeConnection()
    {
        if (State == ClientState.CONNECTED)
        {
            // Not DISCONNECTED yet, because SendNow would then refuse the logout message.
            State = ClientState.DISCONNECTING;
            if (_socket is { Connected: true }) SendNow(new LogoutClientMessage());
        }
        else if (State is ClientState.CONNECTING or ClientState.RECONNECTING)
        {
            State = ClientState.DISCONNECTED;
        }
        if (_socket != null)
        {
            CloseSocket();
            // Drops what is still waiting for this connection, so the final event has to be queued
            // after this call.
            _actionQueue.Clear();
            State = ClientState.DISCONNECTED;
        }
        _codec.ResetCounter();
        HeartbeatService.Stop();
    }

    /// <summary>
    /// Closes the socket and nothing more; state, queue and timers are left to the caller.
    /// </summary>
    private void CloseSocket()
    {
        if (_socket is not { } socket) return;
        // Cleared before closing, so the receive and send tasks that fail because of it no longer
        // match and don't report an error.
        _socket = null;
        try
        {
            // Shutdown throws on a socket that isn't connected, as during an attempt that is given
            // up.
            if (socket.Connected) socket.Shutdown(SocketShutdown.Both);
            socket.Close();
        }
        catch (ObjectDisposedException)
        {
            _logger.Info("Socket already disposed");
        }
        catch (Exception error)
        {
            _logger.Error("Socket dispose failed", error);
            socket.Dispose();
        }
    }

    /// <summary>
    /// Receiving and sending can both fail on one broken connection. The first failure that closes
    /// it clears _socket, and later ones stop at the test below.
    /// </summary>
    private void HandleSocketError(Socket socket, Exception error)
    {
        lock (ConnectionLock)
        {
            if (_socket != socket) return;
            switch (error)
            {
                case SocketException socketError:
                    HandleSocketCode(socketError);
                    break;
                // Only logged: no event is queued and the state stays as it is.
                case ObjectDisposedException:
                    _logger.Debug("Socket disposed. ErrorMessage ''", error);
                    break;
                default:
                    _logger.Error("Handle socket error with message ''", error);
                    DispatchEvent(new ClientExceptionEvent(this, error));
                    break;
            }
        }
    }

    /// <summary>
    /// Runs under ConnectionLock. Codes that IsSocketError accepts close a live connection; the
    /// rest are logged and passed to the owner as an event.
    /// </summary>
    private void HandleSocketCode(SocketException error)
    {
        var code = error.SocketErrorCode;
        if (State != ClientState.DISCONNECTED && SocketErrorUtils.IsSocketError(code))
        {
            _logger.Info($"Connection will be closed errorCode={(int)code} ({code}) message ''", error);
            // Reports the end with an event of its own, so no ClientExceptionEvent is added.
            CloseConnection();
            return;
        }
        if (code == SocketError.NotConnected && State == ClientState.DISCONNECTED)
            _logger.Warn($"Handle Socket error as try work while disconnected '' errorCode={(int)code} ({code})", error);
        else if (code == SocketError.NetworkDown)
            _logger.Info($"Handle Socket exception '' errorCode={(int)code} ({code})", error);
        else
            _logger.Error($"Handle Socket exception '' errorCode={(int)code} ({code})", error);
        DispatchEvent(new ClientExceptionEvent(this, error));
    }
}
