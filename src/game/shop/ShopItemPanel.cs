namespace Noxel.Shop.UI;

/// <summary>An item with its price. Once it is owned, a switch puts it to use.</summary>
public abstract class ShopItemPanel : SceneComponent
{
    private const string ToggleApplyItem = "ToggleApplyItem";
    private const string PriceButtonName = "PriceButton";
    private const string DetailsButton = "MoreDetailsButton";
    private const string NextGameNotice = "#notification_nextGame";
    private const float DoubleClickSeconds = 0.5f;
    private const int NoticeSeconds = 5;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<ShopItemPanel>();

    [Inject] private L10nService _l10nService = null!;
    [Inject] private InventoryService _inventoryService = null!;
    [Inject] private ConditionService _conditionService = null!;
    [Inject] private MoneyService _moneyService = null!;
    [Inject] private OverlayManager _overlayManager = null!;
    [Inject] private DialogService _dialogService = null!;
    [Inject] private ButtonsShopService _buttonsShopService = null!;
    [Inject] private NotificationManager _notificationManager = null!;
    [Inject] private SnapshotRepository _snapshotRepository = null!;
    [UIComponentBinding("ItemTitle")] private UILabel _title = null!;
    [UIComponentBinding("ItemIcon")] private IconElement _icon = null!;
    [UIComponentBinding("Description")] private UILabel _description = null!;
    [UIObjectBinding("NotBought")] private SceneObject _notBought = null!;
    [UIObjectBinding(DetailsButton)] private SceneObject _detailsButton = null!;
    [UIComponentBinding("DescriptionLock")] private UILabel _descriptionLock = null!;
    [UIObjectBinding("Lock")] private SceneObject _lock = null!;
    [UIComponentBinding(ToggleApplyItem)] private ToggleButton _toggle = null!;
    [UIComponentBinding(PriceButtonName)] private PriceButton _priceButton = null!;
    [UIObjectBinding("InUse")] private SceneObject _inUse = null!;
    [UIObjectBinding("TextOn")] private SceneObject _textOn = null!;
    [UIObjectBinding("TextOff")] private SceneObject _textOff = null!;
    private ShopItemDescriptor _item = null!;
    private float _switchFrom;

    protected string ItemId => _item.Id;

    /// <summary>Listeners added through this are removed when the panel is destroyed.</summary>
    protected Listening Listening { get; } = new();
    [Inject] protected ShopService ShopService { get; private set; } = null!;
    [Inject] protected NotificationService NotificationService { get; private set; } = null!;

    private bool Owned => _item.IsFree || _inventoryService.Inventory.HasItem(_item.Id);

    /// <summary>A saved game keeps the monster and the walls with which it began.</summary>
    private bool ShowsInNextGame => _item.Type != InventoryType.BOOST && _snapshotRepository.Exists();

    protected abstract void OnChangeClick(bool applied);

    protected abstract IPromise<string> Buy();

    protected abstract bool IsApplied();

    protected override void OnStarted()
    {
        Listening.To<MoneyEvent>(_moneyService, MoneyEvent.UPDATED, _ => ShowWhetherAffordable());
        Listening.To<InventoryEvent>(_inventoryService, InventoryEvent.UPDATED, _ => ShowState());
        // The panel starts when its tab is first opened. The player may have bought something since it was made.
        ShowState();
        ShowWhetherAffordable();
    }

    protected override void OnDestroyed() => Listening.End();

    /// <summary>Sets the switch to whether the item is really in use, whatever the player clicked.</summary>
    protected void ShowApplied()
    {
        var applied = IsApplied();
        _toggle.IsOn = applied;
        _toggle.PlaySwitchAnimation(true);
        (_inUse.Active, _textOn.Active, _textOff.Active) = (applied && Owned, applied, !applied);
    }

    /// <summary>Changes whether the item is in use. Nothing can be clicked until the server has answered.</summary>
    protected void Change(Func<IPromise<bool>> operation)
    {
        _overlayManager.LockScreen("#pnlLock_lblWaiting", nameof(OnChangeClick));
        operation().Then(changed => FinishChange(changed, null), error => FinishChange(false, error)).Done();
    }

    /// <summary>Shows a message in place of the one about the previous click.</summary>
    protected void Notify(string message, int seconds)
    {
        HideNotice();
        NotificationService.ShowAlertNotification(AlertNotification.Create(message).Timeout(seconds).Get());
    }

    [UICreated]
    private void Init(ShopItemDescriptor item)
    {
        _item = item;
        Object.Name = item.Id;
        _priceButton.PriceText = item.Price.ToString();
        _priceButton.SetCurrency(PriceButton.CurrencyType.BUTTONS);
        Write(_title, item.Name);
        Write(_description, item.DetailedDescription ? "" : item.Description);
        _icon.Icon = item.Icon;
        _detailsButton.Active = item.DetailedDescription && item.Description.Length > 0;
        ShowState();
        ShowWhetherAffordable();
        Object.Active = Owned || IsAllowed(item.Visibility?.Conditions);
    }

    private void HideNotice()
    {
        if (_notificationManager.HasNotification<AlertNotificationPanel>() || _notificationManager.HasNotification<MoneyNotificationPanel>()) _notificationManager.Hide();
    }

    private static void Show(SceneComponent part, bool on) => part.Object.Active = on;

    private void Write(UILabel label, string key)
    {
        label.Text = key.Length > 0 ? _l10nService.Message(key) : "";
        Show(label, key.Length > 0);
    }

    /// <summary>Shows whether the item can be bought, is locked, or belongs to the player.</summary>
    private void ShowState()
    {
        var owned = Owned;
        var locked = !owned && !IsAllowed(_item.Availability?.Conditions);
        _notBought.Active = !owned && !locked;
        Show(_priceButton, !owned && !locked);
        Show(_toggle, owned);
        _lock.Active = locked;
        Write(_descriptionLock, locked ? _item.DescriptionLock : "");
        ShowApplied();
    }

    private void ShowWhetherAffordable() => _priceButton.TooDear = !_moneyService.HasMoney(_item.Price);

    private bool IsAllowed(List<ConditionDescriptor>? conditions) =>
        conditions == null || _conditionService.CheckConditions(conditions, _item.Id).IsAllowed;

    private void FinishChange(bool changed, Exception? error)
    {
        _overlayManager.UnlockScreen(nameof(OnChangeClick));
        if (Alive) ShowApplied();
        if (changed)
        {
            if (Alive && IsApplied() && ShowsInNextGame) Notify(NextGameNotice, NoticeSeconds);
            return;
        }
        _logger.Error(LogRecord.Create("can't change applied in itemId=" + _item.Id).Exception(error));
        _dialogService.ShowDefaultError("#dlgShop_appliedChangeError");
    }

    [UIOnClick(PriceButtonName)]
    private void OnBuyClick()
    {
        if (!_moneyService.HasMoney(_item.Price))
        {
            HideNotice();
            _buttonsShopService.SayTooDear();
            return;
        }
        _overlayManager.LockScreen("#pnlLock_lblWaiting");
        _priceButton.Interactable = false;
        // The switch already appears when the player owns the item, while the game still puts it to use: ignore clicks on it till then.
        _switchFrom = float.PositiveInfinity;
        Buy().Then(_ => Notify(ShowsInNextGame ? NextGameNotice : $"#notification_{_item.Type.GetName()}Buy", NoticeSeconds), error =>
        {
            _logger.Error("Buy error itemId= " + _item.Id, error);
            _dialogService.ShowDefaultError("#purchaseException_error");
        }).Then(() =>
        {
            _overlayManager.UnlockScreen(nameof(OnBuyClick));
            _switchFrom = Clock.RealTime + DoubleClickSeconds;
            if (!Alive) return;
            _priceButton.Interactable = true;
            ShowState();
        }).Done();
    }

    [UIOnClick(ToggleApplyItem)]
    private void OnToggleClick()
    {
        // The switch appears where the price was, under the pointer: the second click of a double click must not turn it off.
        if (Clock.RealTime < _switchFrom) ShowApplied();
        else OnChangeClick(_toggle.IsOn);
    }

    [UIOnClick(DetailsButton)]
    private void OnDetailsClick() =>
        _dialogService.ShowDescriptionDialog(_title.Text, _l10nService.Message(_item.Description), _item.Icon);
}
