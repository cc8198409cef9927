/*
 * The public overloads turn their arguments into a LogRecord and end in Write. Write gathers tags,
 * message, caller and, from Warn upwards, the current stack trace as properties of one NLog event,
 * then hands it to the NLog logger of the same name. Whether a level is on is asked at each call,
 * so a changed configuration takes effect at once.
 */
using NLog;

namespace Vantor.Logger;

/// <summary>Passes each message on as one log event with named values. The log configuration at the time of the call decides where it goes.</summary>
public sealed class FrameworkLogger(string name) : IVantorLogger
{
    /// <summary>
    /// A longer text keeps 2500 characters from each end. One of 6000 loses the 1000 in the middle
    /// and gets a short marker there, so the result is slightly longer than this limit.
    /// </summary>
    public const int STACKTRACE_MAX_LENGTH = 5000;

    private readonly NLog.Logger _internalLogger = LogManager.GetLogger(name);

    public void Trace(string message) => Write(LogLevel.Trace, LogRecord.Create(message));
    public void Trace(string message, Exception e) => Write(LogLevel.Trace, LogRecord.Create(message).Exception(e));
    public void Trace(LogRecord logRecord) => Write(LogLevel.Trace, logRecord);

    public void Trace(Func<string> message, Exception? e = null)
    {
        // The level is checked before message() runs, since building the text is the cost to
        // avoid.
        if (_internalLogger.IsEnabled(LogLevel.Trace)) Write(LogLevel.Trace, LogRecord.Create(message()).Exception(e));
    }

    public void Debug(string message) => Write(LogLevel.Debug, LogRecord.Create(message));
    public void Debug(string message, Exception e) => Write(LogLevel.Debug, LogRecord.Create(message).Exception(e));
    public void Debug(LogRecord logRecord) => Write(LogLevel.Debug, logRecord);
    public void Info(string message) => Write(LogLevel.Info, LogRecord.Create(message));
    public void Info(string message, Exception e) => Write(LogLevel.Info, LogRecord.Create(message).Exception(e));
    public void Info(LogRecord logRecord) => Write(LogLevel.Info, logRecord);
    public void Warn(string message) => Write(LogLevel.Warn, LogRecord.Create(message));
    public void Warn(string message, Exception e) => Write(LogLevel.Warn, LogRecord.Create(message).Exception(e));
    public void Warn(LogRecord logRecord) => Write(LogLevel.Warn, logRecord);
    public void Error(string message) => Write(LogLevel.Error, LogRecord.Create(message));
    public void Error(string message, Exception e) => Write(LogLevel.Error, LogRecord.Create(message).Exception(e));
    public void Error(LogRecord logRecord) => Write(LogLevel.Error, logRecord);

    /// <summary>Keeps both ends of a text that is too long.</summary>
    internal static string Shorten(string stackTrace) => stackTrace.Length <= STACKTRACE_MAX_LENGTH
        ? stackTrace
        : stackTrace[..(STACKTRACE_MAX_LENGTH / 2)] + "\n ... \n" + stackTrace[^(STACKTRACE_MAX_LENGTH / 2)..];

    private static string CurrentStackTrace()
    {
        // Leading lines that belong to this class or to the Environment.StackTrace call are
        // skipped, so the trace starts at the code that logged. Skipping stops at the first other
        // line, and everything below it is kept.
        var facade = typeof(FrameworkLogger).FullName!;
        var lines = Environment.StackTrace.Split(Environment.NewLine)
            .SkipWhile(line => line.Contains(facade) || line.Contains("System.Environment."));
        return Shorten(string.Join('\n', lines)) + "\n";
    }

    private void Write(LogLevel level, LogRecord record)
    {
        // The cheap way out for a level that is off: a record without tags can't clash with a
        // reserved name, so there is nothing to check.
        if (record.Tags.Count == 0 && !_internalLogger.IsEnabled(level)) return;
        // Collected even for a level that is switched off, so that a tag with a reserved name fails in every configuration.
        var properties = new OrderedDictionary<string, string>(record.Tags) { { "message", record.Message } };
        // Add throws on a key that is already there, which is how a tag named like one of these
        // properties is detected. Only the bare name is kept: "Door.cs" becomes "Door".
        if (record.CallerFilePathRef is { } file) properties.Add("callerFilePath", Path.GetFileNameWithoutExtension(file));
        if (record.CallerMemberNameRef is { } member) properties.Add("callerMemberName", member);
        // Taking a stack trace is slow, so a disabled level adds an empty text, just to have the
        // key checked.
        if (level >= LogLevel.Warn) properties.Add("currentStackTrace", _internalLogger.IsEnabled(level) ? CurrentStackTrace() : "");
        if (!_internalLogger.IsEnabled(level)) return;

        var logEvent = LogEventInfo.Create(level, name, record.ExceptionRef, null, record.Message);
        foreach (var (key, value) in properties) logEvent.Properties[key] = value;
        // Passing this type tells NLog to look for the call site above this class; otherwise
        // layouts with a callsite would name the wrapper.
        _internalLogger.Log(typeof(FrameworkLogger), logEvent);
    }
}
