/*
 * Registers KochavaService in the container as a singleton.
 */
namespace Noxel.Kochava;

public sealed class KochavaModule : IIoCModule
{
    public void Configure(IIoCContainer container) => container.RegisterSingleton<KochavaService>();
}
