/*
 * Fills a shop panel from a view model and reports clicks on its price. Init sets everything once
 * at creation; only the currency's icon comes later, when its sprite has loaded. The look for a
 * selected pack and the normal one are separate containers, of which one is active. The owner sets
 * BuyButtonsClick to learn of a purchase click and can switch the button through Interactable.
 */
namespace Noxel.Shop.UI;

/// <summary>What a panel shows about a pack. An empty promotion text hides its label. The currency's text is shown only without an icon.</summary>
public sealed record ButtonsItemViewModel(
    string Name, string PromoText, string ButtonsIcon, string? CurrencyIcon, string? CurrencyText, int Amount, int BonusAmount,
    float Price, PriceButton.CurrencyType Currency, bool Selected, bool Interactable);

/// <summary>A pack of buttons for money.</summary>
[UIController("UI/Shop/Panel/pfBillingButtonsPanel@embeded")]
public sealed class BillingButtonsPanel : SceneComponent
{
    /// <summary>
    /// Shared by the binding and the click handler, which must name the same element.
    /// </summary>
    private const string PriceButtonName = "PriceButton";

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<BillingButtonsPanel>();

    [Inject] private L10nService _l10nService = null!;
    [Inject] private ResourceService _resourceService = null!;
    [UIObjectBinding("NormalContainer")] private SceneObject _normal = null!;
    [UIObjectBinding("SelectedContainer")] private SceneObject _selected = null!;
    [UIObjectBinding("PromoLabel")] private SceneObject _promo = null!;
    [UITextBinding("PromoLabelText")] private TextBinding _promoText = null!;
    [UIComponentBinding("ButtonsIcon")] private IconElement _icon = null!;
    [UITextBinding("ButtonsAmount")] private TextBinding _amount = null!;
    /// <summary>
    /// The bonus objects are bound twice: here to show or hide them, and below to set their text.
    /// </summary>
    [UIObjectBinding("BonusAmountNormal")] private SceneObject _bonusNormal = null!;
    [UIObjectBinding("BonusAmountSelected")] private SceneObject _bonusSelected = null!;
    [UITextBinding("BonusAmountNormal")] private TextBinding _bonusNormalText = null!;
    [UITextBinding("BonusAmountSelected")] private TextBinding _bonusSelectedText = null!;
    [UIComponentBinding(PriceButtonName)] private PriceButton _priceButton = null!;

    public Action? BuyButtonsClick { get; set; }
    public SceneObject PriceButton => _priceButton.Object;
    public bool Interactable { set => _priceButton.Interactable = value; }

    [UICreated]
    private void Init(ButtonsItemViewModel model)
    {
        ShowPrice(model);
        Object.Name = model.Name;
        _promo.Active = model.PromoText.Length > 0;
        _promoText.Text = model.PromoText;
        _amount.Text = model.Amount.ToString();
        // Both looks get the same text, such as "+50" and the translated word. For a bonus of 0
        // the text is set too, but its objects are hidden below.
        _bonusNormalText.Text = _bonusSelectedText.Text = $"+{model.BonusAmount} {_l10nService.Message("#pnlBillingButtons_lblBonus")}";
        (_normal.Active, _selected.Active) = (!model.Selected, model.Selected);
        _bonusNormal.Active = _bonusSelected.Active = model.BonusAmount != 0;
        Interactable = model.Interactable;
        _icon.Icon = model.ButtonsIcon;
    }

    private void ShowPrice(ButtonsItemViewModel model)
    {
        // Written in the current culture: 4.99 reads "4,99" under German settings.
        _priceButton.PriceText = model.Price.ToString();
        // Set before the icon is requested, so the price has a currency while the sprite loads and
        // keeps it if the loading fails.
        _priceButton.SetCurrency(model.Currency, model.CurrencyText);
        if (model.CurrencyIcon is not { } icon) return;
        _resourceService.LoadSprite(icon).Done(
            sprite =>
            {
                // The sprite may arrive after the panel was destroyed.
                if (Alive) _priceButton.SetCurrency(sprite, model.CurrencyText);
            },
            _ => _logger.Warn($"Bulling icon for currency {model.CurrencyText} not found"));
    }

    /// <summary>
    /// Without a handler set, a click does nothing.
    /// </summary>
    [UIOnClick(PriceButtonName)]
    private void OnPriceClick() => BuyButtonsClick?.Invoke();
}
