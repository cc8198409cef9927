using System.Xml;
using NLog;
using NLog.Config;

namespace Vantor.Logger;

/// <summary>Decides where the log goes. Loggers made earlier follow each new configuration.</summary>
public static class LoggerConfigurator
{
    private static readonly string[] _targets = [EngineConsoleTarget.TYPE, LogCollectorTarget.TYPE];

    static LoggerConfigurator() => LogManager.Setup().SetupExtensions(extensions => extensions
        .RegisterTarget<EngineConsoleTarget>(EngineConsoleTarget.TYPE)
        .RegisterTarget<LogCollectorTarget>(LogCollectorTarget.TYPE));

    public static LoggerType ActiveLogger { get; private set; } = LoggerType.FRAMEWORK;

    /// <summary>Applies the document's "nlog" element. Returns false when the element is missing, has no target or isn't allowed.</summary>
    public static bool Configure(XmlDocument xml, LoggerType loggerType)
    {
        if (loggerType != LoggerType.FRAMEWORK) return false;
        if (xml.GetElementsByTagName("nlog").Item(0) is not XmlElement { IsEmpty: false, InnerXml.Length: > 0 } section) return false;
        if (!IsHarmless(section)) return false;
        try
        {
            var configuration = XmlLoggingConfiguration.CreateFromXmlString(section.OuterXml);
            if (configuration.AllTargets.Count == 0) return false;
            LogFile.AddTo(configuration);
            LogManager.Configuration = configuration;
        }
        catch (NLogConfigurationException)
        {
            return false;
        }
        ActiveLogger = LoggerType.FRAMEWORK;
        return true;
    }

    /// <summary>A text or a number that every later record carries.</summary>
    public static void AddParam(string key, object value) => GlobalDiagnosticsContext.Set(key, value);

    /// <summary>
    /// The section may come from a server: it must not load code, read other files or write to a path.
    /// A child element can stand for an attribute, so only known elements pass.
    /// </summary>
    private static bool IsHarmless(XmlElement section) =>
        !Attributes(section).Any(attribute => attribute.LocalName.StartsWith("internalLog", StringComparison.OrdinalIgnoreCase))
        && section.SelectNodes(".//*")!.OfType<XmlElement>().All(element => element.LocalName switch
        {
            "targets" or "rules" or "logger" or "filters" or "when" => true,
            "target" => Attributes(element).Where(attribute => attribute.LocalName.Equals("type", StringComparison.OrdinalIgnoreCase))
                .All(type => _targets.Contains(type.Value, StringComparer.OrdinalIgnoreCase)),
            _ => false,
        });

    private static IEnumerable<XmlAttribute> Attributes(XmlElement element) => element.Attributes.OfType<XmlAttribute>();
}
