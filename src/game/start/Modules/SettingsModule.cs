/*
 * Registers the settings and mute services as singletons, with CameraSensitivityService in the
 * screen scope and the others in the default one.
 */
namespace Noxel.Settings.IoC;

public sealed class SettingsModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<TechSettingsRepository>();
        container.RegisterSingleton<TechSettingsService>();
        container.RegisterSingleton<CameraSensitivityService>(scope: ScopeType.SCREEN);
        container.RegisterSingleton<CheckMuteService>();
    }
}
