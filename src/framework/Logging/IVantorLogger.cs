namespace Vantor.Logger;

/// <summary>The log of one class. May be called from any thread.</summary>
public interface IVantorLogger
{
    void Trace(string message);
    void Trace(string message, Exception e);
    void Trace(LogRecord logRecord);

    /// <summary>For texts that are costly to build: the function is called only if the message will be logged.</summary>
    void Trace(Func<string> message, Exception? e = null);
    void Debug(string message);
    void Debug(string message, Exception e);
    void Debug(LogRecord logRecord);
    void Info(string message);
    void Info(string message, Exception e);
    void Info(LogRecord logRecord);
    void Warn(string message);
    void Warn(string message, Exception e);
    void Warn(LogRecord logRecord);
    void Error(string message);
    void Error(string message, Exception e);
    void Error(LogRecord logRecord);
}
