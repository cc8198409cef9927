/*
 * Registers the time service as a singleton, so that the offset it measures once serves the whole
 * game.
 */
namespace Noxel.ServerTime;

public sealed class ServerTimeModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<ServerTimeService>();
        container.RegisterSingleton<ServerTimeEndpoint>();
    }
}
