/*
 * Registers the navigation singletons and answers requests for INavigation by resolving
 * NavigationService, so both types lead to one instance.
 */
namespace Noxel.Navigation;

public sealed class NavigationModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<LinkService>();
        container.RegisterSingleton<PauseMenu>();
        container.RegisterSingleton<NavigationService>();
        container.Register<INavigation>(() => AppContext.Resolve<NavigationService>());
    }
}
