using NLog;
using NLog.Config;
using NLog.Targets;

namespace Framework.Tests;

/// <summary>Takes every log event of the process until it is disposed.</summary>
public sealed class LogCapture : IDisposable
{
    private readonly LoggingConfiguration? _before = LogManager.Configuration;
    private readonly List<LogEventInfo> _events = [];

    public LogCapture()
    {
        var configuration = new LoggingConfiguration();
        configuration.AddRule(LogLevel.Trace, LogLevel.Fatal, new MethodCallTarget("capture", (logEvent, _) =>
        {
            lock (_events) _events.Add(logEvent);
        }));
        LogManager.Configuration = configuration;
    }

    public List<LogEventInfo> Events
    {
        get
        {
            lock (_events) return [.. _events];
        }
    }

    /// <summary>Level and text of each event, such as "Warn: late".</summary>
    public List<string> Texts => [.. Events.Select(e => $"{e.Level}: {e.FormattedMessage}")];

    public void Dispose() => LogManager.Configuration = _before;
}
