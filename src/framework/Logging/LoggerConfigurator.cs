using System.Xml;
using NLog;
using NLog.Config;

namespace Vantor.Logger;

/// <summary>Decides where the log goes. Loggers made earlier follow each new configuration.</summary>
public static class LoggerConfigurator
{
    private static readonly string[] Targets = [EngineConsoleTarget.TYPE, LogCollectorTarget.TYPE];

    static LoggerConfigurator() => LogManager.Setup().SetupExtensions(extensions => extensions
        .RegisterTarget<EngineConsoleTarget>(EngineConsoleTarget.TYPE)
        .RegisterTarget<LogCollectorTarget>(LogCollectorTarget.TYPE));

    public static LoggerType ActiveLogger { get; private set; } = LoggerType.FRAMEWORK;

    /// <summary>Applies the document's "nlog" element. False when there is none that leads to a target.</summary>
    public static bool Configure(XmlDocument xml, LoggerType loggerType)
    {
        if (loggerType != LoggerType.FRAMEWORK) return false;
        if (xml.GetElementsByTagName("nlog").Item(0) is not XmlElement { IsEmpty: false, InnerXml.Length: > 0 } section) return false;
        if (!IsHarmless(section)) return false;
        try
        {
            LogManager.Configuration = XmlLoggingConfiguration.CreateFromXmlString(section.OuterXml);
        }
        catch (NLogConfigurationException)
        {
            return false;
        }
        if (LogManager.Configuration is not { AllTargets.Count: > 0 }) return false;
        ActiveLogger = LoggerType.FRAMEWORK;
        return true;
    }

    /// <summary>A text or a number that every later record carries.</summary>
    public static void AddParam(string key, object value) => GlobalDiagnosticsContext.Set(key, value);

    /// <summary>The section may come from a server: it must not load code, read other files or write to a path.</summary>
    private static bool IsHarmless(XmlElement section) => section.SelectNodes("//*")!.OfType<XmlElement>().All(element =>
        element.LocalName.ToLowerInvariant() switch
        {
            "extensions" or "include" => false,
            "target" => Targets.Contains(element.GetAttribute("type"), StringComparer.OrdinalIgnoreCase),
            _ => true,
        });
}
