namespace Noxel.Vip;

/// <summary>Sells VIP, and tells its listeners when the player's status changes.</summary>
public sealed class VipService : GameEventDispatcher
{
    [Inject] private PurchaseService _purchaseService = null!;
    [Inject] private IoCProvider<SelfInfoService> _selfInfoService = null!;

    /// <summary>Buys VIP and resolves when the server has booked the purchase. The new status comes with the profile.</summary>
    public IPromise UpdateVip() => _purchaseService.BuyVip().Then(_ => { })
        .Catch(error => error is BillingPurchaseException { AlreadyBooked: true } ? _selfInfoService.Require().Update() : Promise.Rejected(error));
}
