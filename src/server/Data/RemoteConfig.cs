/*
 * Builds the configuration text from a template: Make puts in the server's address, then changes
 * the parsed tree once for each option that is on, and returns it as XML. An option that is off
 * leaves its part of the template as it was, so the template holds the defaults. The blocks touch
 * different parts of the tree and don't rely on each other's order.
 */
using System.Globalization;
using System.Net;
using System.Xml.Linq;

namespace GameServer;

/// <summary>The configuration that the game downloads, completed by what only the running server knows.</summary>
internal static class RemoteConfig
{
    public static string Make(string template, string address, ServerOptions options, int logPort, int metricsPort)
    {
        // The address goes in before parsing, so it may stand anywhere in the template but must
        // not contain characters that break XML, such as a bare "&".
        var config = XElement.Parse(template.Replace("{server}", address, StringComparison.Ordinal));
        if (options.Protect)
            config.SetAttributeValue("apiProtection", "true");
        if (options.DevAccounts)
        {
            config.SetAttributeValue("showLoginButton", "true");
            // The template must have an auth element with activeAccounts inside; without them this
            // block fails.
            var auth = config.Element("auth")!;
            auth.SetAttributeValue("devNetwork", "true");
            auth.Element("activeAccounts")!.Add(new XElement("account", new XAttribute("name", "facebook"), new XAttribute("active", "true")));
            auth.Add(new XElement("fb", new XElement("driver", new XAttribute("permissions", "user_friends"))));
        }
        if (options.Adverts != AdvertMode.Off)
        {
            config.SetAttributeValue("probabilityPageAd", "1");
            // The whole ad element is replaced, so nothing that the template says inside it
            // survives.
            config.Element("ad")!.ReplaceWith(XElement.Parse(
                """<ad type="clever"><clever managerId="trial" hasReward="true" hasPage="true" preCachePageAd="true" serverCheck="true"/></ad>"""));
        }
        if (options.Store != StoreMode.Off)
            config.SetAttributeValue("askForRating", "true");
        if (options.Udp)
        {
            config.SetAttributeValue("ovrinActive", "true");
            // The number, not "localhost", which the game would have to look up.
            config.SetAttributeValue("ovrinClientHost", IPAddress.Loopback.ToString());
            config.SetAttributeValue("ovrinClientPort", metricsPort.ToString(CultureInfo.InvariantCulture));
            config.SetAttributeValue("activeLogger", "framework");
            // The log targets use the loopback address too, but logPort, while the ovrin settings
            // above take metricsPort.
            config.Add(XElement.Parse($"""
                <nlog>
                  <targets>
                    <target name="console" type="EngineConsole"/>
                    <target name="collector" type="LogCollector" host="{IPAddress.Loopback}" port="{logPort}" project="noxel" platform="windows"/>
                  </targets>
                  <rules>
                    <logger name="Engine" minlevel="Info" writeTo="console" final="true"/>
                    <logger name="*" minlevel="Info" writeTo="console,collector"/>
                  </rules>
                </nlog>
                """));
        }
        return config.ToString();
    }
}
