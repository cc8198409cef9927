/*
 * An NLog target that turns each event into a flat JSON object and sends it without blocking on
 * the name lookup. InitializeTarget opens the socket and starts finding the collector's address;
 * Write formats the event at once and leaves the sending to Send, which waits for that address.
 * The object holds the target's own members first, then the event's properties, then the global
 * values set through LoggerConfigurator.AddParam. CloseTarget disposes the socket, and records
 * still waiting then are dropped.
 */
using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Newtonsoft.Json;
using NLog;
using NLog.Common;
using NLog.Layouts;
using NLog.Targets;

namespace Vantor.Logger;

/// <summary>Sends each event as one JSON object in a UDP datagram. Nobody answers; what can't be sent is lost.</summary>
public sealed class LogCollectorTarget : Target
{
    public const string TYPE = "LogCollector";

    /// <summary>
    /// Null until InitializeTarget has run, like the task below; Send relies on both being set.
    /// </summary>
    private Socket? _socket;
    /// <summary>
    /// One lookup shared by all records. For an IP address it is complete from the start; for a
    /// host name, records written meanwhile wait for it.
    /// </summary>
    private Task<IPEndPoint>? _collector;

    public string Host { get; set; } = "127.0.0.1";
    public int Port { get; set; } = 5142;
    public string Project { get; set; } = "";
    public string Version { get; set; } = "";
    public string BuildName { get; set; } = "";
    public string Platform { get; set; } = "";
    public string Stage { get; set; } = "unknown";

    /// <summary>Must be a layout: only for layouts does the logging framework look up the calling method.</summary>
    public Layout ClassMethod { get; } = "${callsite:includeNamespace=false}";

    protected override void InitializeTarget()
    {
        base.InitializeTarget();
        _socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        // A slow or missing name server must not hold up the start of the game.
        _collector = IPAddress.TryParse(Host, out _)
            ? Task.FromResult(NetUtils.FindEndPoint(Host, Port))
            : Task.Run(() => NetUtils.FindEndPoint(Host, Port));
    }

    protected override void CloseTarget()
    {
        // A Send that is still waiting for the lookup then meets a disposed socket and ends in its
        // catch block.
        _socket?.Dispose();
        base.CloseTarget();
    }

    /// <summary>
    /// Format runs before Send is entered, so the event is read in full during this call and only
    /// bytes outlive it. The task is dropped, so nobody sees an exception that Send doesn't catch.
    /// </summary>
    protected override void Write(LogEventInfo logEvent) => _ = Send(Encoding.UTF8.GetBytes(Format(logEvent)));

    private async Task Send(byte[] record)
    {
        try
        {
            // A failed lookup stays in the task, so each record awaiting it gets the same
            // exception again.
            var collector = await _collector!.ConfigureAwait(false);
            _socket!.SendTo(record, collector);
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            // Goes to NLog's internal log, because an ordinary log call could come back to this
            // target and fail again.
            InternalLogger.Warn(error, "A log record was not sent");
        }
    }

    private string Format(LogEventInfo logEvent)
    {
        var text = new StringWriter(CultureInfo.InvariantCulture);
        using var json = new JsonTextWriter(text);
        json.WriteStartObject();
        // Own members without a value are left out, whereas properties and global values are
        // written even when empty.
        foreach (var (name, value) in OwnMembers(logEvent))
            if (!string.IsNullOrEmpty(value))
                Member(json, name, value);
        foreach (var (name, value) in logEvent.Properties) Member(json, name.ToString()!, value);
        foreach (var name in GlobalDiagnosticsContext.GetNames()) Member(json, name, GlobalDiagnosticsContext.GetObject(name));
        json.WriteEndObject();
        return text.ToString();
    }

    private IEnumerable<(string Name, string? Value)> OwnMembers(LogEventInfo logEvent)
    {
        var error = logEvent.Exception;
        yield return ("project", Project);
        yield return ("version", Version);
        yield return ("buildName", BuildName);
        yield return ("platform", Platform);
        yield return ("stage", Stage);
        // Converted to UTC, so that the literal Z is true: 14:30 at UTC+2 is written as 12:30 with
        // Z.
        yield return ("logDate", logEvent.TimeStamp.ToUniversalTime().ToString("yyyy-MM-dd'T'HH:mm:ss.fff'Z'", CultureInfo.InvariantCulture));
        yield return ("level", logEvent.Level.Name.ToUpperInvariant());
        // The error's own message is appended, so it can be found without reading exceptionInfo.
        yield return ("message", $"{logEvent.FormattedMessage} {error?.Message}");
        yield return ("classMethod", RenderLogEvent(ClassMethod, logEvent));
        yield return ("LoggerName", logEvent.LoggerName);
        yield return ("exceptionInfo", error == null ? null : $"{error} {error.StackTrace}");
        yield return ("exceptionType", error?.GetType().FullName);
    }

    private static void Member(JsonTextWriter json, string name, object? value)
    {
        json.WritePropertyName(name);
        // Only int and long stay JSON numbers. Other values become culture-independent texts, so
        // 1.5 is written as "1.5" and true as "True"; null becomes an empty text.
        if (value is int or long) json.WriteValue(value);
        else json.WriteValue(Convert.ToString(value, CultureInfo.InvariantCulture) ?? "");
    }
}
