namespace ZelkCommons.IoC;

/// <summary>Registers the services that every feature needs.</summary>
public sealed class ZelkCommonsModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<ResourcePackManager>();
        container.RegisterSingleton<ResourceService>();
        container.RegisterSingleton<IGestureService, TouchkitGestureService>();
        container.RegisterModule(new InputModule());
        container.RegisterModule(new DeepLinkModule());
    }
}
