/*
 * Every method drops its arguments, so callers can log without checking whether logging is on.
 * LoggerFactory hands it out when the active type isn't FRAMEWORK.
 */
namespace Vantor.Logger;

/// <summary>Says nothing.</summary>
public sealed class NullLogger : IVantorLogger
{
    public void Trace(string message) { }
    public void Trace(string message, Exception e) { }
    public void Trace(LogRecord logRecord) { }
    /// <summary>
    /// The function is never called, so code that logs must not rely on its side effects.
    /// </summary>
    public void Trace(Func<string> message, Exception? e = null) { }
    public void Debug(string message) { }
    public void Debug(string message, Exception e) { }
    public void Debug(LogRecord logRecord) { }
    public void Info(string message) { }
    public void Info(string message, Exception e) { }
    public void Info(LogRecord logRecord) { }
    public void Warn(string message) { }
    public void Warn(string message, Exception e) { }
    public void Warn(LogRecord logRecord) { }
    public void Error(string message) { }
    public void Error(string message, Exception e) { }
    public void Error(LogRecord logRecord) { }
}
