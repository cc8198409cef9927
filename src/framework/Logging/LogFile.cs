using NLog;
using NLog.Config;
using NLog.Filters;
using NLog.Targets;

namespace Vantor.Logger;

/// <summary>
/// The log that stays on the player's disk: each failure, and what came before it. It is kept whatever a configuration
/// says about the log, and never grows beyond two files.
/// </summary>
public static class LogFile
{
    private const long LongestFile = 1 << 20;

    // A fault in every frame must not push out what led to it.
    private const int SecondsBetweenRepeats = 60;

    private const string Line =
        @"${date:universalTime=true:format=yyyy-MM-ddTHH\:mm\:ss.fffZ} ${level:uppercase=true:padding=-5} ${logger}: ${message}${onexception:${newline}${exception:format=toString}}";

    private static string? _path;

    static LogFile() => AppDomain.CurrentDomain.UnhandledException += static (_, crash) =>
        LogManager.GetLogger("Crash").Fatal(crash.ExceptionObject as Exception, "The game ends");

    /// <summary>Where to find the file; none when there is none, say because the disk is full.</summary>
    public static string? Folder => File.Exists(_path) ? Path.GetDirectoryName(_path) : null;

    /// <summary>Each configuration from now on writes to this file. None ends it.</summary>
    public static void Keep(string? path) => _path = path == null ? null : Path.GetFullPath(path);

    internal static void AddTo(LoggingConfiguration configuration)
    {
        if (_path == null) return;
        var file = new FileTarget("game's own file")
        {
            FileName = _path,
            ArchiveFileName = Path.ChangeExtension(_path, ".old.log"),
            ArchiveSuffixFormat = "",
            ArchiveAboveSize = LongestFile,
            MaxArchiveFiles = 1,
            Layout = Line,
        };
        var failures = new LoggingRule("*", LogLevel.Warn, LogLevel.Fatal, file) { FilterDefaultAction = FilterResult.Log };
        failures.Filters.Add(new WhenMethodFilter(static record => IsEcho(record) ? FilterResult.Ignore : FilterResult.Neutral));
        failures.Filters.Add(new WhenRepeatedFilter
        {
            Action = FilterResult.Ignore,
            Layout = "${logger}${message}${exception:format=toString}",
            TimeoutSeconds = SecondsBetweenRepeats,
            FilterCountMessageAppendFormat = " ({0} times meanwhile)",
        });
        // Before all others, which may end the search for rules.
        configuration.LoggingRules.Insert(0, failures);
        configuration.LoggingRules.Insert(0, new LoggingRule("*", LogLevel.Debug, LogLevel.Info, file));
    }

    /// <summary>The engine's errors come a second time, collected for those who hear nothing of the engine.</summary>
    private static bool IsEcho(LogEventInfo record) => record.LoggerName == nameof(ExceptionHandler) && record.Exception == null;
}
