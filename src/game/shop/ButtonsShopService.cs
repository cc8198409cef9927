namespace Noxel.Shop;

public sealed class ButtonsShopEvent(string name) : GameEvent(name)
{
    public const string BUTTON_BOUGHT = "buttonBought";
}

/// <summary>Sells buttons for money, and says where else there are some.</summary>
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

    /// <summary>There is a store, or somebody pays for watching adverts. Elsewhere buttons come from play alone.</summary>
    public bool IsOpen => _adService.HasAdverts
        || _billingService.InitializeReason is not (null or BillingInitializeReason.NO_PRODUCTS_AVAILABLE);

    /// <summary>The player wants something that is too dear for him.</summary>
    public void SayTooDear()
    {
        _notificationService.ShowAlertNotification(AlertNotification.Create(IsOpen ? "#notification_notEnoughMoney" : "#notification_notEnoughMoney_play")
            .Controller(typeof(MoneyNotificationPanel)).Timeout(5).Get());
        if (IsOpen) _dialogManager.Require().ShowModal<ShopDialog>(ShopDialog.BUTTONS_TAB, ShopDialog.PANEL_BUTTONS);
    }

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
