/*
 * Registers the shop's services as singletons; ShopPauseHandler is bound to the screen scope,
 * unlike the other three.
 */
namespace Noxel.Shop;

public sealed class ShopModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<ButtonsShopService>();
        container.RegisterSingleton<ShopService>();
        container.RegisterSingleton<ShopEndpoint>();
        container.RegisterSingleton<ShopPauseHandler>(scope: ScopeType.SCREEN);
    }
}
