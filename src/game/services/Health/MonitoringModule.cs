/*
 * Registers the metrics client, the watchdog, the stored monitoring info and the monitors as
 * singletons. LowFpsMonitor depends on the FpsSensor registered here, and
 * LastStageWithInternetMonitor on the watchdog and the client.
 */
namespace Noxel.Monitoring;

public sealed class MonitoringModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        // Uses a factory because the client must be configured as inactive before any service
        // receives it.
        container.RegisterSingleton<OvrinClient>(CreateOvrinClient);
        container.RegisterSingleton<WatchdogService>();
        container.RegisterSingleton<MonitoringRepository>();
        container.RegisterSingleton<FpsSensor>();
        container.RegisterSingleton<AnrMonitor>();
        container.RegisterSingleton<LowMemoryMonitor>();
        container.RegisterSingleton<CrashMonitor>();
        container.RegisterSingleton<LowFpsMonitor>();
        container.RegisterSingleton<LastStageWithInternetMonitor>();
    }

    /// <summary>Sends nothing until the remote configuration is there: only that knows whether and where metrics are collected.</summary>
    private static OvrinClient CreateOvrinClient()
    {
        var client = new OvrinClient();
        client.Configure(new OvrinClientConfig().SetActive(false));
        return client;
    }
}
