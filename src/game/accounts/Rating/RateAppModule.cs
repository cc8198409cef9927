/*
 * Registers the rating service and the repository in which it keeps the player's answer, one
 * instance of each.
 */
namespace Noxel.RateApp;

public sealed class RateAppModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<RateAppInfoRepository>();
        container.RegisterSingleton<RateAppService>();
    }
}
