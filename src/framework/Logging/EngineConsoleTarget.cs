using NLog;
using NLog.Targets;

namespace Vantor.Logger;

/// <summary>Writes lines to the program's console; warnings and errors to its error stream.</summary>
public sealed class EngineConsoleTarget : TargetWithLayout
{
    public const string TYPE = "EngineConsole";

    public EngineConsoleTarget() =>
        Layout = "[${level:uppercase=true}]|${logger}|${message}|${exception:format=toString} ${exception:format=stackTrace}";

    protected override void Write(LogEventInfo logEvent)
    {
        var line = RenderLogEvent(Layout, logEvent).TrimEnd();
        (logEvent.Level >= LogLevel.Warn ? Console.Error : Console.Out).WriteLine(line);
    }
}
