namespace Noxel.Filter;

/// <summary>Tells the metrics client where to send its data, according to the remote configuration.</summary>
internal static class MetricsSettings
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger(nameof(MetricsSettings));

    public static void Apply(OvrinClient client)
    {
        try
        {
            client.Configure(new OvrinClientConfig()
                .SetProject(Config.ProjectName)
                .SetActive(Config.OvrinActive)
                .AddTag("buildName", Config.BuildName)
                .AddTag("version", Config.Version)
                .AddTag("platform", App.PlatformName)
                .AddTag("deviceModel", DeviceFacts.Model)
                .AddTag("graphicDeviceModel", DeviceFacts.GraphicsName)
                .AddTag("OS", DeviceFacts.OsText.Split('/')[0].Trim())
                .AddSender(new InfluxUdpSenderConfig().SetHost(Config.OvrinClientHost).SetPort(Config.OvrinClientPort)));
        }
        catch (Exception error)
        {
            // A collector that can't be found must not keep anybody from playing.
            _logger.Warn("Metrics are not sent", error);
        }
    }
}
