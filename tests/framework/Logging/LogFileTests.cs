/*
 * Checks the log file that is kept on disk beside the configured logging: what gets into it, how
 * it stays small, and what happens when it cannot be written. The constructor only names the path;
 * Configure, called by each test, puts it to use. LogFile is static, so Dispose must reset it
 * before the folder is deleted.
 */
using System.Xml;

namespace Framework.Tests.Logging;

public sealed class LogFileTests : IDisposable
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<LogFileTests>();

    private readonly string _folder = Directory.CreateTempSubdirectory("log-").FullName;
    private readonly LogCapture _log = new();

    public LogFileTests() => LogFile.Keep(Path.Combine(_folder, "logs", "game.log"));

    private string Text => File.ReadAllText(Path.Combine(LogFile.Folder!, "game.log"));

    public void Dispose()
    {
        LogFile.Keep(null);
        _log.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void A_failure_and_what_came_before_it_stay_on_the_disk_whatever_the_configuration_wants()
    {
        // Keep alone opens nothing: the folder is unknown until the first Configure.
        Assert.Null(LogFile.Folder);
        Configure("""<logger name="Nobody" minlevel="Fatal" writeTo="console"/>""");
        _logger.Debug("a door");
        _logger.Error("It broke", new InvalidOperationException("no floor"));
        // Neither rule lets these messages through to the console, yet all three must be in the
        // file, also across the change of configuration.
        Configure("""<logger name="*" minlevel="Fatal" writeTo="console" final="true"/>""");
        _logger.Info("later");

        Assert.Matches(@"^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d\.\d{3}Z DEBUG LogFileTests: a door\r?\n\S+ ERROR LogFileTests: It broke\r?\nSystem\.InvalidOperationException: no floor\r?\n\S+ INFO  LogFileTests: later\r?\n$", Text);
    }

    /// <summary>
    /// Written out in full, 1000 errors would far exceed 1000 characters, so the upper bound proves
    /// that repeats are held back.
    /// </summary>
    [Fact]
    public void An_error_in_every_frame_does_not_push_earlier_lines_out_of_the_file()
    {
        Configure("");
        _logger.Info("the cause");
        for (var frame = 0; frame < 1000; frame++) _logger.Error("It broke", new InvalidOperationException("again"));
        Assert.Contains("the cause", Text);
        Assert.InRange(Text.Length, 100, 1000);
    }

    [Fact]
    public void The_log_never_grows_beyond_two_files()
    {
        Configure("");
        // About 6 MB are written, so the file must be changed several times, and the newest line
        // has to be in game.log.
        for (var line = 0; line < 6000; line++) _logger.Info($"{line} {new string('x', 1000)}");
        var files = Directory.GetFiles(LogFile.Folder!);
        Assert.Equal(["game.log", "game.old.log"], files.Select(Path.GetFileName).Order());
        // The 2000 bytes above 1 MiB leave room for the line that crosses the limit.
        Assert.All(files, file => Assert.InRange(new FileInfo(file).Length, 1, (1 << 20) + 2000));
        Assert.Contains("\n", Text);
        Assert.Contains(" 5999 ", Text);
    }

    [Fact]
    public void Where_nothing_can_be_written_the_game_goes_on_and_names_no_folder()
    {
        // A plain file with the folder's name makes creating the folder impossible. Logging must
        // not throw because of it.
        File.WriteAllText(Path.Combine(_folder, "logs"), "in the way");
        Configure("");
        _logger.Error("It broke");
        Assert.Null(LogFile.Folder);
    }

    /// <summary>
    /// Wraps one rule, or none, in a configuration whose only target is the console, so the file
    /// never appears in it.
    /// </summary>
    private static void Configure(string rule)
    {
        var document = new XmlDocument();
        document.LoadXml($"""<config><nlog><targets><target name="console" type="EngineConsole"/></targets><rules>{rule}</rules></nlog></config>""");
        Assert.True(LoggerConfigurator.Configure(document, LoggerType.FRAMEWORK));
    }
}
