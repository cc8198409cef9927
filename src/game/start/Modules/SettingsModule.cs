using IoC.Api;
using Noxel.Settings.Repository;
using Noxel.Settings.Service;

namespace Noxel.Settings.IoC;

public sealed class SettingsModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<TechSettingsRepository>();
        container.RegisterSingleton<TechSettingsService>();
    }
}
