/*
 * Registers the game server's client and the token resolver that ApiInitFilter gives it.
 */
namespace Noxel.Core.IoC;

public sealed class ApiModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<ApiClient>();
        container.RegisterSingleton<NoxelTokenResolver>();
    }
}
