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

    // An error in every frame must not push the lines that led to it out of the file.
    private const int SecondsBetweenRepeats = 60;

    private const string Line =
        @"${date:universalTime=true:format=yyyy-MM-ddTHH\:mm\:ss.fffZ} ${level:uppercase=true:padding=-5} ${logger}: ${message}${onexception:${newline}${exception:format=toString}}";

    private static string? _path;

    static LogFile() => AppDomain.CurrentDomain.UnhandledException += static (_, crash) =>
        LogManager.GetLogger("Crash").Fatal(crash.ExceptionObject as Exception, "The game ends");

    /// <summary>The folder of the file; null when the file doesn't exist, say because the disk is full.</summary>
    public static string? Folder => File.Exists(_path) ? Path.GetDirectoryName(_path) : null;

    /// <summary>Makes all later log configurations write to this file too. Null ends that.</summary>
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
        // Placed before all other rules, because one of those may be final and keep later rules from being applied.
        configuration.LoggingRules.Insert(0, failures);
        configuration.LoggingRules.Insert(0, new LoggingRule("*", LogLevel.Debug, LogLevel.Info, file));
    }

    /// <summary>Whether the record repeats an uncaught error. The file has it already, with its exception, from the engine's own logger.</summary>
    private static bool IsEcho(LogEventInfo record) => record.LoggerName == nameof(ExceptionHandler) && record.Exception == null;
}
