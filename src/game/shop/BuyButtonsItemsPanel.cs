/*
 * Lists the offers for buttons and carries out a purchase. Init builds the panels, and each pack's
 * click leads to OnBuyClick. That locks the screen and the packs, leaves the purchase to
 * ButtonsShopService, and releases both whether it succeeds or fails.
 */
namespace Noxel.Shop.UI;

/// <summary>The ways to get more buttons: first videos, then the packs that the store sells.</summary>
[UIController("ButtonsContainer")]
public sealed class BuyButtonsItemsPanel : SceneComponent
{
    /// <summary>
    /// The currency's name is put in with one capital: USD gives txUsdCurrencyIcon.
    /// </summary>
    private const string CurrencyIconPattern = "UI/Shop/Texture/Currency/tx{0}CurrencyIcon@embeded";

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<BuyButtonsItemsPanel>();

    /// <summary>
    /// Filled as the panels are loaded. SetInteractable works on this list, so the advert panel
    /// isn't affected by it.
    /// </summary>
    private readonly List<BillingButtonsPanel> _packs = [];
    [Inject] private UIService _uiService = null!;
    [Inject] private BillingService _billingService = null!;
    [Inject] private DescriptorCollection<ButtonsPackDescriptor> _buttonsPacks = null!;
    [Inject] private PurchaseService _purchaseService = null!;
    [Inject] private ButtonsShopService _buttonsShopService = null!;
    [Inject] private DropService _dropService = null!;
    [Inject] private OverlayManager _overlayManager = null!;
    [Inject] private DialogService _dialogService = null!;
    [Inject] private DialogManager _dialogManager = null!;
    [Inject] private IAdService _adService = null!;
    [UIObjectBinding("ButtonsScroll")] private SceneObject _buttonsScroll = null!;
    [UITextBinding("ErrorLabel")] private TextBinding _error = null!;

    [UICreated]
    private void Init()
    {
        // If there is no store at all, its absence is no error.
        if (!_billingService.Initialized && _billingService.InitializeReason != BillingInitializeReason.NO_PRODUCTS_AVAILABLE) _error.Text = "#msgBillingError";
        // Panels are created asynchronously, so the packs wait for the advert panel; otherwise
        // they could land above it.
        if (_adService.HasAdverts) _uiService.Create<BillingAdvertisingPanel>(UiModel.Create<BillingAdvertisingPanel>().Container(_buttonsScroll)).Done(_ => ShowPacks());
        else ShowPacks();
    }

    private void ShowPacks()
    {
        // Packs go from small to large, and those without a store product are left out: of 500,
        // 100 and 250, with no product for 250, the list shows 100 and 500.
        var packs = _buttonsPacks.OrderBy(pack => pack.Count)
            .Select(pack => (Pack: pack, Product: _purchaseService.GetBillingProduct(pack.ProductId)))
            .Where(offer => offer.Product != null)
            .Select(offer => Describe(offer.Pack, offer.Product!)).ToList();
        _uiService.Create(UiCollectionModel.Create<BillingButtonsPanel>(packs).Container(_buttonsScroll).LoadItemCallback<BillingButtonsPanel>(panel =>
        {
            // The panel's Name serves as the pack's id, by which the purchase and the drop look up
            // the descriptor.
            panel.BuyButtonsClick = () => OnBuyClick(panel.Name, panel);
            _packs.Add(panel);
        })).Done();
    }

    private static ButtonsItemViewModel Describe(ButtonsPackDescriptor pack, BillingProductModel product)
    {
        var currency = product.CurrencyType.GetName();
        // A bonus text of "20" gives the label "+20%" and marks the pack as selected; an empty one
        // does neither.
        return new ButtonsItemViewModel(
            pack.Id, pack.BonusPercent.Length > 0 ? $"+{pack.BonusPercent}%" : "", pack.Icon,
            string.Format(null, CurrencyIconPattern, currency.ToLowerInvariant().Capitalize()), currency,
            pack.Count, pack.Bonus, (float)product.LocalizedPrice, PriceButton.CurrencyType.CURRENCY, Selected: pack.BonusPercent.Length > 0, Interactable: true);
    }

    private void OnBuyClick(string buttonsPackId, BillingButtonsPanel panel)
    {
        _overlayManager.LockScreen("#pnlLock_lblWaiting");
        SetInteractable(false);
        // The error handler doesn't throw again, so the chain reaches Done after a failure too,
        // and the packs can be clicked once more.
        _buttonsShopService.BuyButtonsPack(buttonsPackId).Then(
            () =>
            {
                // The lock covers the whole screen, so it is lifted even if the panel was closed
                // during the purchase. What follows the Alive check needs the panel.
                _overlayManager.UnlockScreen(nameof(OnBuyClick));
                if (!Alive) return;
                _dropService.ShowDrop(new Drop(DropType.BUTTONS, _buttonsPacks.Require(buttonsPackId).FullPrice), panel.PriceButton);
                // Closes the shop only if it was opened with OnlyMoney; otherwise the player stays
                // in it.
                if (Object.InParents<ShopDialog>() is { OnlyMoney: true } shop) _dialogManager.Hide(shop);
            },
            error =>
            {
                _overlayManager.UnlockScreen(nameof(OnBuyClick));
                _dialogService.ShowPurchaseFailure(error, _logger, $"Purchase error buttons, buttonsPackId{buttonsPackId}. Message {error.Message}");
            }).Done(() => SetInteractable(true));
    }

    private void SetInteractable(bool interactable)
    {
        // Panels may have been destroyed while the purchase ran, and those are skipped.
        foreach (var pack in _packs.Where(pack => pack.Alive)) pack.Interactable = interactable;
    }
}
