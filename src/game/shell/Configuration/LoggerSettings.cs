/*
 * Picks the logger named by "activeLogger" in the configuration, ignoring case. Without a name it
 * leaves logging as it is; an unknown name or a failed setup gives a warning.
 */
using System.Xml;
using Engine;
using Vantor.Logger;
using ZelkCommons.Configurations;

namespace Noxel;

/// <summary>The part of a configuration that says where the log goes.</summary>
internal static class LoggerSettings
{
    public static void Apply(XmlDocument document)
    {
        var config = new Configuration();
        config.LoadXml(document);
        if (config.GetString("activeLogger") is not { Length: > 0 } name) return;
        if (!Enum.TryParse<LoggerType>(name, ignoreCase: true, out var type) || !LoggerConfigurator.Configure(document, type))
            Log.Warning("logger config empty");
    }
}
