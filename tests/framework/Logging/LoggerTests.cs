/*
 * Drives the logging framework from an XML configuration to its visible output. Tests build a
 * document with Config, pass it to LoggerConfigurator.Configure and then log through one shared
 * logger. What comes out is read from a local UDP listener, where Members splits the JSON, or from
 * a redirected console. Other tests check which configurations are refused and the limits on tags
 * and stack length. Dispose empties NLog's global context, which belongs to the process and would
 * otherwise carry values into the next test.
 */
using System.Xml;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using NLog;

namespace Framework.Tests.Logging;

public sealed class LoggerTests : IDisposable
{
    /// <summary>
    /// Static, while xUnit makes a new instance of the class for each test, so a new configuration
    /// has to reach a logger that was handed out earlier.
    /// </summary>
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<LoggerTests>();

    private readonly LogCapture _log = new();
    private readonly UdpListener _collector = new();

    public void Dispose()
    {
        _log.Dispose();
        _collector.Dispose();
        GlobalDiagnosticsContext.Clear();
    }

    [Fact]
    public void A_record_reaches_the_collector_as_one_json_object()
    {
        Assert.True(LoggerConfigurator.Configure(Config($"""
            <targets><target name="remote" type="LogCollector" host="127.0.0.1" port="{_collector.Port}"
              project="some-client" version="1.2" buildName="release-1.2" platform="desktop"/></targets>
            <rules><logger name="*" minlevel="Trace" writeTo="remote"/></rules>
            """), LoggerType.FRAMEWORK));
        // Added after Configure and still expected in the record. The quotes in the value would
        // break the JSON if they were not escaped.
        LoggerConfigurator.AddParam("deviceModel", "Box \"7\"");
        LoggerConfigurator.AddParam("userId", 42);

        // One second of slack, because logDate has only milliseconds: a record made at .1239 is
        // written as .123 and could seem older than a start time taken just before it.
        var before = DateTime.UtcNow.AddSeconds(-1);
        _logger.Error(LogRecord.Create("It {broke}").Tag("room", "attic").Exception(new InvalidOperationException("no floor")));
        var record = Members(_collector.Receive());

        // The order counts as well as the names. "message" stands eighth and again fourteenth,
        // after the tag "room"; the added parameters come last.
        Assert.Equal(
            ["project", "version", "buildName", "platform", "stage", "logDate", "level", "message", "classMethod", "LoggerName",
                "exceptionInfo", "exceptionType", "room", "message", "currentStackTrace", "deviceModel", "userId"],
            record.Select(member => member.Name));
        // ToDictionary throws on a repeated key, so DistinctBy first keeps the earliest of the two
        // "message" members.
        var first = record.DistinctBy(member => member.Name).ToDictionary(member => member.Name, member => member.Value);
        Assert.Equal("ERROR", first["level"]);
        // The braces stay as they are, since the text is no template, and the exception's message
        // follows after a space.
        Assert.Equal("It {broke} no floor", first["message"]);
        Assert.Equal("LoggerTests.A_record_reaches_the_collector_as_one_json_object", first["classMethod"]);
        Assert.Equal("System.InvalidOperationException", first["exceptionType"]);
        // The top line of the stack has to be the calling test, so no frame of the logger itself
        // may come before it.
        Assert.Contains("LoggerTests.A_record_reaches", first["currentStackTrace"]!.ToString()!.Split('\n')[0]);
        // Logged as an int, but Json.NET reads whole numbers as long, and a boxed 42 would not
        // equal 42L.
        Assert.Equal(42L, first["userId"]);
        var date = DateTime.ParseExact((string)first["logDate"]!, "yyyy-MM-dd'T'HH:mm:ss.fff'Z'", System.Globalization.CultureInfo.InvariantCulture,
            System.Globalization.DateTimeStyles.AssumeUniversal | System.Globalization.DateTimeStyles.AdjustToUniversal);
        Assert.InRange(date, before, DateTime.UtcNow.AddSeconds(1));

        _logger.Info("quiet");
        // A record without an exception has neither exceptionInfo nor currentStackTrace. Distinct
        // allows for a repeated "message".
        Assert.Equal(["message"], Members(_collector.Receive()).Select(member => member.Name).Where(name => name is "message" or "exceptionInfo" or "currentStackTrace").Distinct());
    }

    [Fact]
    public void The_console_gets_one_line()
    {
        var (written, console) = (new StringWriter(), Console.Out);
        Assert.True(LoggerConfigurator.Configure(Config("""
            <targets><target name="console" type="EngineConsole"/></targets><rules><logger name="*" minlevel="Debug" writeTo="console"/></rules>
            """), LoggerType.FRAMEWORK));
        // Redirected only after Configure, so the target has to write to whatever Console.Out is
        // at the time of the call. The finally block restores the console even if logging throws,
        // as it is shared by the whole process.
        Console.SetOut(written);
        try
        {
            _logger.Trace("too fine");
            _logger.Info("hello");
        }
        finally
        {
            Console.SetOut(console);
        }
        Assert.Equal("[INFO]|LoggerTests|hello|" + Environment.NewLine, written.ToString());
    }

    /// <summary>
    /// The first two sections have no target. The others have one but add a file target, an
    /// assembly to load, a wrapper around a target, or a file target under another element name.
    /// The console target alone is accepted in the next test, so in the fourth case the extension
    /// is what causes the refusal.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("<rules/>")]
    [InlineData("""<targets><target name="f" type="File" fileName="out.log"/></targets>""")]
    [InlineData("""<extensions><add assemblyFile="evil.dll"/></extensions><targets><target name="c" type="EngineConsole"/></targets>""")]
    [InlineData("""<targets><wrapper-target name="w" type="AsyncWrapper"><target name="c" type="EngineConsole"/></wrapper-target></targets>""")]
    [InlineData("""<targets><compound-target name="f" type="File" fileName="out.log"/></targets>""")]
    public void A_section_without_a_target_or_with_a_harmful_one_is_refused(string section) =>
        Assert.False(LoggerConfigurator.Configure(Config(section), LoggerType.FRAMEWORK));

    [Fact]
    public void Only_the_logging_section_is_searched_for_harmful_content()
    {
        // The extra elements hang under the root, beside the nlog element, and do not matter. The
        // same document is then refused once nlog itself gets the attribute, which is the only
        // difference between the two calls.
        var document = Config("""<targets><target name="c" type="EngineConsole"/></targets>""");
        document.DocumentElement!.AppendChild(document.CreateElement("target"));
        document.DocumentElement.AppendChild(document.CreateElement("include"));
        Assert.True(LoggerConfigurator.Configure(document, LoggerType.FRAMEWORK));

        ((XmlElement)document.GetElementsByTagName("nlog")[0]!).SetAttribute("internalLogFile", "out.log");
        Assert.False(LoggerConfigurator.Configure(document, LoggerType.FRAMEWORK));
    }

    [Fact]
    public void Tags_are_unique_and_some_names_are_reserved()
    {
        Assert.Throws<ArgumentException>(() => LogRecord.Create("x").Tag("a", "1").Tag("a", "2"));
        Assert.Throws<ArgumentException>(() => _logger.Info(LogRecord.Create("x").Tag("message", "y")));
        Assert.Throws<ArgumentException>(() => _logger.Warn(LogRecord.Create("x").Tag("currentStackTrace", "y")));
    }

    [Fact]
    public void Long_stacks_keep_both_ends()
    {
        // 5001 characters, one more than is kept: the first and last 2500 stay and the single "b"
        // gives way to the marker. Without its first character the text has 5000 and comes back
        // unchanged.
        var text = new string('a', 2500) + "b" + new string('c', 2500);
        Assert.Equal(new string('a', 2500) + "\n ... \n" + new string('c', 2500), FrameworkLogger.Shorten(text));
        Assert.Equal(text[1..], FrameworkLogger.Shorten(text[1..]));
    }

    /// <summary>
    /// Puts the section into the document as raw XML, so it must be well formed or LoadXml throws.
    /// An empty section gives an empty nlog element.
    /// </summary>
    private static XmlDocument Config(string section)
    {
        var document = new XmlDocument();
        document.LoadXml($"<config><activeLogger>framework</activeLogger><nlog>{section}</nlog></config>");
        return document;
    }

    /// <summary>All members in their order. A name may occur twice, which a dictionary would hide.</summary>
    private static List<(string Name, object? Value)> Members(string json)
    {
        // Without this setting Json.NET would turn logDate into a DateTime, and the cast to string
        // in the test would fail.
        using var reader = new JsonTextReader(new StringReader(json)) { DateParseHandling = DateParseHandling.None };
        var members = new List<(string, object?)>();
        // The tuple is evaluated from left to right: the name is taken before the inner Read moves
        // on to the value.
        while (reader.Read())
            if (reader.TokenType == JsonToken.PropertyName)
                members.Add(((string)reader.Value!, reader.Read() ? reader.Value : null));
        return members;
    }
}
