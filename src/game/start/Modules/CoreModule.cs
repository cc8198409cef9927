/*
 * Hands the container five singletons by type alone, without a factory or a scope, so adding
 * another takes only one more line.
 */
namespace Noxel.Core.IoC;

/// <summary>Registers small services that many features need.</summary>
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
