using IoC.Api;

namespace Noxel.Stats;

public sealed class PirrowModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<StatsService>();
        container.RegisterSingleton<PirrowEndpoint>();
        container.RegisterSingleton<InstallAppInfoRepository>();
    }
}
