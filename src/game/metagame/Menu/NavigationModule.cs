/*
 * Registers the link and navigation services as singletons, so that their users share one
 * instance.
 */
using IoC.Api;

namespace Noxel.Navigation;

public sealed class NavigationModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<LinkService>();
        container.RegisterSingleton<NavigationService>();
    }
}
