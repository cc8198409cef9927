namespace ZelkCommons.IoC;

/// <summary>The services that every feature stands on.</summary>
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
