namespace Noxel.Shop;

public sealed class ButtonsShopEvent(string name) : GameEvent(name)
{
    public const string BUTTON_BOUGHT = "buttonBought";
}

/// <summary>Sells buttons for money.</summary>
public sealed class ButtonsShopService : GameEventDispatcher
{
    [Inject] private DescriptorCollection<ButtonsPackDescriptor> _buttonsPacks = null!;
    [Inject] private IoCProvider<PurchaseService> _purchaseService = null!;
    [Inject] private MoneyService _moneyService = null!;
    [Inject] private SelfInfoService _selfInfoService = null!;

    /// <summary>Resolves when the buttons are the player's.</summary>
    public IPromise BuyButtonsPack(string buttonsPackId)
    {
        var pack = _buttonsPacks.Require(buttonsPackId);
        return _purchaseService.Require().Buy(pack.ProductId)
            .Then(_ => { _moneyService.Add(pack.FullPrice); })
            // The server counted them before; only the balance here is behind.
            .Catch(error => error is BillingPurchaseException { AlreadyBooked: true } ? _selfInfoService.Update() : Promise.Rejected(error))
            .Then(() => Dispatch(new ButtonsShopEvent(ButtonsShopEvent.BUTTON_BOUGHT)));
    }
}
