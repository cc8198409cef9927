/*
 * Create starts a record, and each further method changes that same instance and returns it, so
 * calls can be chained. FrameworkLogger reads the result and copies the tags before adding its
 * own.
 */
namespace Vantor.Logger;

/// <summary>A message with named values, its error and its caller.</summary>
public sealed class LogRecord
{
    private readonly OrderedDictionary<string, string> _tags = [];

    private LogRecord(string message) => Message = message;

    public IReadOnlyDictionary<string, string> Tags => _tags;
    public string Message { get; }
    public Exception? ExceptionRef { get; private set; }
    public string? CallerFilePathRef { get; private set; }
    public string? CallerMemberNameRef { get; private set; }

    public static LogRecord Create(string message) => new(message);

    /// <summary>Each key can be given once.</summary>
    public LogRecord Tag(string key, string? value)
    {
        // A null value is stored as an empty text; Add throws if the key is already present.
        _tags.Add(key, value ?? "");
        return this;
    }

    public LogRecord Exception(Exception? e)
    {
        // Replaces an earlier error; null means there is none, so optional errors can be passed
        // straight through.
        ExceptionRef = e;
        return this;
    }

    public LogRecord CallerFilePath(string filePath)
    {
        CallerFilePathRef = filePath;
        return this;
    }

    public LogRecord CallerMemberName(string memberName)
    {
        CallerMemberNameRef = memberName;
        return this;
    }
}
