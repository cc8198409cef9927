using System.Collections.Concurrent;
using NLog;
using NLog.Config;
using NLog.Targets;

namespace Noxel.Console;

/// <summary>
/// Collects what the console's window shows: all log records of the commands, and the warnings and errors of the rest of the game.
/// They come from any thread.
/// </summary>
public sealed class ConsoleLog : IDisposable
{
    private const string Commands = "Console";

    private readonly ConcurrentQueue<ConsoleLine> _arrived = [];
    private readonly LoggingConfiguration _configuration = LogManager.Configuration ?? new LoggingConfiguration();
    private readonly LoggingRule[] _rules;

    public ConsoleLog()
    {
        var target = new MethodCallTarget("console window", (record, _) => Hear(record));
        _rules = [new LoggingRule(Commands, LogLevel.Trace, LogLevel.Info, target), new LoggingRule("*", LogLevel.Warn, LogLevel.Fatal, target)];
        // In front of the other rules: a record is not passed on behind a rule that is "final".
        for (var i = 0; i < _rules.Length; i++) _configuration.LoggingRules.Insert(i, _rules[i]);
        if (LogManager.Configuration == null) LogManager.Configuration = _configuration;
        else LogManager.ReconfigExistingLoggers();
    }

    public bool TryTake(out ConsoleLine line) => _arrived.TryDequeue(out line);

    public void Dispose()
    {
        foreach (var rule in _rules) _configuration.LoggingRules.Remove(rule);
        if (LogManager.Configuration == _configuration) LogManager.ReconfigExistingLoggers();
    }

    private void Hear(LogEventInfo record)
    {
        var kind = record.Level >= LogLevel.Error ? LineKind.Error : record.Level >= LogLevel.Warn ? LineKind.Warning : LineKind.Said;
        var text = record.FormattedMessage;
        if (record.LoggerName != Commands)
        {
            // ExceptionHandler logs the engine's exceptions once more, with repeated ones merged.
            if (record.LoggerName == "Engine" && record.Exception != null) return;
            text = $"{record.LoggerName}: {text.AsSpan(0, text.AsSpan().IndexOfAny('\r', '\n') is >= 0 and var end ? end : text.Length)}";
        }
        if (record.Exception is { } error) text = $"{text.TrimEnd()}: {error.Message}";
        _arrived.Enqueue(new ConsoleLine(text, kind));
    }
}
