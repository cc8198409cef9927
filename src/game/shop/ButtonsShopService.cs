namespace Noxel.Shop;

public sealed class ButtonsShopEvent(string name) : GameEvent(name)
{
    public const string BUTTON_BOUGHT = "buttonBought";
}

/// <summary>Sells buttons for money, and helps a player who hasn't enough of them.</summary>
public sealed class ButtonsShopService : GameEventDispatcher
{
    [Inject] private DescriptorCollection<ButtonsPackDescriptor> _buttonsPacks = null!;
    [Inject] private IoCProvider<PurchaseService> _purchaseService = null!;
    [Inject] private MoneyService _moneyService = null!;
    [Inject] private SelfInfoService _selfInfoService = null!;
    [Inject] private BillingService _billingService = null!;
    [Inject] private IAdService _adService = null!;
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    [Inject] private NotificationService _notificationService = null!;

    /// <summary>Whether the player can buy buttons or earn them by watching adverts. If not, he gets them only by playing.</summary>
    public bool IsOpen => _adService.HasAdverts
        || _billingService.InitializeReason is not (null or BillingInitializeReason.NO_PRODUCTS_AVAILABLE);

    /// <summary>Tells the player that he can't afford something, and opens the shop if he can get buttons there.</summary>
    public void SayTooDear()
    {
        _notificationService.ShowAlertNotification(AlertNotification.Create(IsOpen ? "#notification_notEnoughMoney" : "#notification_notEnoughMoney_play")
            .Controller(typeof(MoneyNotificationPanel)).Timeout(5).Get());
        if (IsOpen) _dialogManager.Require().ShowModal<ShopDialog>(ShopDialog.BUTTONS_TAB, ShopDialog.PANEL_BUTTONS);
    }

    /// <summary>Resolves when the player has the buttons.</summary>
    public IPromise BuyButtonsPack(string buttonsPackId)
    {
        var pack = _buttonsPacks.Require(buttonsPackId);
        return _purchaseService.Require().Buy(pack.ProductId)
            .Then(_ => { _moneyService.Add(pack.FullPrice); })
            // The server has already added the buttons, so only the balance in the game has to be loaded again.
            .Catch(error => error is BillingPurchaseException { AlreadyBooked: true } ? _selfInfoService.Update() : Promise.Rejected(error))
            .Then(() => Dispatch(new ButtonsShopEvent(ButtonsShopEvent.BUTTON_BOUGHT)));
    }
}
