namespace Noxel.Monitoring;

public sealed class MonitoringModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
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

    /// <summary>Only the remote configuration knows whether and where somebody collects metrics; until then nothing is sent.</summary>
    private static OvrinClient CreateOvrinClient()
    {
        var client = new OvrinClient();
        client.Configure(new OvrinClientConfig().SetActive(false));
        return client;
    }
}
