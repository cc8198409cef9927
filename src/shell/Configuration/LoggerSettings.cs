using System.Xml;

namespace Noxel;

/// <summary>The part of a configuration that says where the log goes.</summary>
public static class LoggerSettings
{
    /// <summary>Sets up the log until a remote configuration arrives. Must be called before anything is logged.</summary>
    public static void ApplyBuiltIn()
    {
        Apply(XmlUtils.Parse(LogConfig.XML));
        LoggerConfigurator.AddParam("deviceModel", DeviceFacts.Model);
        LoggerConfigurator.AddParam("initialLogs", "true");
    }

    public static void Apply(XmlDocument document)
    {
        var config = new Configuration();
        config.LoadXml(document);
        if (config.GetString("activeLogger") is not { Length: > 0 } name) return;
        if (!Enum.TryParse<LoggerType>(name, ignoreCase: true, out var type) || !LoggerConfigurator.Configure(document, type))
            Log.Warning("logger config empty");
    }
}
