/*
 * Pays for a bonus life with buttons. ShopService asks the server through ShopEndpoint, and only a
 * yes lowers the balance in MoneyService; the id and the price come from BonusLifeDescriptor.
 * ShopModule registers both as singletons.
 */
using Engine;
using IoC.Api;
using IoC.Attribute;
using Noxel.Descriptor;
using Noxel.Money;
using WebApi;

namespace Noxel.Shop;

public sealed class ShopEndpoint
{
    private const int MAX_RETRY_COUNT = 5;

    [Inject] private ApiClient _apiClient = null!;

    public IPromise<bool> BuyLife(string lifeId) =>
        _apiClient.Request<bool>(ApiRequest.Create("shop/buyLife").AddParam("lifeId", lifeId).MaxRetryCount(MAX_RETRY_COUNT).Build());
}

/// <summary>Buys for buttons. Whether there are enough is up to the caller and the server.</summary>
public sealed class ShopService
{
    [Inject] private ShopEndpoint _shopEndpoint = null!;
    [Inject] private MoneyService _moneyService = null!;
    [Inject] private BonusLifeDescriptor _bonusLifeDescriptor = null!;

    /// <summary>Only pays: the caller gives the life.</summary>
    public IPromise BuyLife() => _shopEndpoint.BuyLife(_bonusLifeDescriptor.Id).Then(sold =>
    {
        // Throwing inside Then rejects the returned promise, so the caller sees a failure and the
        // balance stays as it was.
        if (!sold) throw new InvalidOperationException("can't buy bonusLife");
        _moneyService.Sub(_bonusLifeDescriptor.Price);
    });
}

public sealed class ShopModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<ShopEndpoint>();
        container.RegisterSingleton<ShopService>();
    }
}
