using NLog;

namespace Engine;

public enum LogKind { Message, Warning, Error, Exception }

/// <summary>The engine's log. Each line also goes to the logger "Engine" of the logging framework.</summary>
public static class Log
{
    private static readonly Logger _logger = LogManager.GetLogger("Engine");

    /// <summary>Passes on the text, call stack and kind of each line, always on the main thread.</summary>
    public static event Action<string, string, LogKind>? Written;

    public static void Message(string text) => Write(text, "", LogKind.Message, null);

    public static void Warning(string text) => Write(text, "", LogKind.Warning, null);

    public static void Error(string text) => Write(text, "", LogKind.Error, null);

    /// <summary>Logs an exception that nothing else has handled. <paramref name="source"/> is the object in whose callback it happened.</summary>
    public static void Exception(Exception error, object? source = null)
    {
        var text = $"{error.GetType().Name}: {error.Message}";
        Write(text, error.StackTrace ?? "", LogKind.Exception, error, source);
    }

    private static void Write(string text, string stack, LogKind kind, Exception? error, object? source = null)
    {
        var level = kind switch
        {
            LogKind.Message => LogLevel.Info,
            LogKind.Warning => LogLevel.Warn,
            _ => LogLevel.Error,
        };
        _logger.Log(level, error, source == null ? text : $"{text} (in {source})");
        if (Written == null) return;
        if (MainQueue.OnMainThread) Raise(text, stack, kind);
        else MainQueue.Post(() => Raise(text, stack, kind));
    }

    private static void Raise(string text, string stack, LogKind kind)
    {
        foreach (var listener in Written?.GetInvocationList() ?? [])
        {
            try
            {
                ((Action<string, string, LogKind>)listener)(text, stack, kind);
            }
            catch (Exception error)
            {
                // Reporting this through the log would call the same listener again.
                _logger.Error(error, "A listener of the log failed");
            }
        }
    }
}
