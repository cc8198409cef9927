namespace Noxel.Core.IoC;

/// <summary>The small services of the shell.</summary>
public sealed class CoreModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<L10nLoader>();
        container.RegisterSingleton<CryptService>();
        container.RegisterSingleton<NetworkAccessService>();
        container.RegisterSingleton<TimerService>();
        container.RegisterSingleton<DeviceLangService>();
    }
}
