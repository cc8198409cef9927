/*
 * Registers DeepLinkService as a singleton, so its users share one table of handlers.
 */
namespace ZelkCommons.DeepLinks.IoC;

public sealed class DeepLinkModule : IIoCModule
{
    public void Configure(IIoCContainer container) => container.RegisterSingleton<DeepLinkService>();
}
