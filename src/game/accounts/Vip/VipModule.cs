/*
 * Registers VipService as a singleton, so that dispatcher and listeners meet at the same instance.
 */
namespace Noxel.Vip;

public sealed class VipModule : IIoCModule
{
    public void Configure(IIoCContainer container) => container.RegisterSingleton<VipService>();
}
