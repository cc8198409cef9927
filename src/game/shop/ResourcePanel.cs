/*
 * Shows the player's money and a button that opens the shop on its buttons tab. ResourcePanel
 * redraws on each money update and hands the amount to ResourceSlot, which remembers the number
 * shown and counts from there. The panel's listeners share one Listening, ended when the panel is
 * destroyed.
 */
namespace Noxel.Shop.UI;

/// <summary>How many buttons the player has, and the way to more where they are sold.</summary>
[UIController("ResourcePanel")]
public sealed class ResourcePanel : SceneComponent
{
    private const string BuyButton = "BuyButtons";

    private readonly Listening _listening = new();
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    [Inject] private MoneyService _moneyService = null!;
    [Inject] private ButtonsShopService _buttonsShopService = null!;
    [Inject] private BillingService _billingService = null!;
    [UIObjectBinding(BuyButton)] private SceneObject _buyButton = null!;
    [UIComponentBinding("Slot")] private ResourceSlot _slot = null!;

    /// <summary>Buttons that the player gets fly to this object.</summary>
    [UIObjectBinding("ButtonsPanel")] public SceneObject ButtonsPanel { get; private set; } = null!;

    protected override void OnDestroyed() => _listening.End();

    [UICreated]
    private void Init()
    {
        _listening.To<MoneyEvent>(_moneyService, MoneyEvent.UPDATED, _ => Redraw());
        Redraw();
        // A buy button that is already inactive at creation stays hidden, since nothing then
        // listens for billing.
        if (!_buyButton.Active) return;
        _listening.To<BillingInitializedEvent>(_billingService, BillingInitializedEvent.INITIALIZED, _ => ShowWayToMore());
        // Sets the button for the present state; the listener above sets it again once billing is
        // initialized.
        ShowWayToMore();
    }

    private void ShowWayToMore() => _buyButton.Active = _buttonsShopService.IsOpen;

    private void Redraw() => _slot.SetValue(_moneyService.Money, animate: true);

    [UIOnClick(BuyButton)]
    private void OnBuySilverClick()
    {
        var dialogs = _dialogManager.Require();
        // The shop has a ResourcePanel of its own, so a click there must not open a second shop
        // over the first.
        if (!dialogs.HasDialog<ShopDialog>()) dialogs.ShowModal<ShopDialog>(ShopDialog.BUTTONS_TAB, ShopDialog.PANEL_BUTTONS);
    }
}

/// <summary>A number that counts up or down to its new value. The first one shows at once.</summary>
public sealed class ResourceSlot : SceneComponent
{
    private const int Steps = 5;
    private const float StepSeconds = 0.2f;

    /// <summary>
    /// Null until the first value is shown, which tells a first value from a change from 0.
    /// </summary>
    private int? _currentValue;

    public UILabel Label { get; private set; } = null!;

    public void SetValue(int value, bool animate)
    {
        // With 100 shown, SetValue(150, true) counts from 100 to 150; an equal value starts no
        // tween.
        if (_currentValue is not { } current || !animate) SetValueText(value);
        else if (value != current) Object.GetOrCreateComponent<ChangeDigitsTween>().DoChange(current, value, Steps, StepSeconds, SetValueText);
    }

    private void SetValueText(int value)
    {
        // The tween gets this method as its callback too, so the remembered number keeps up with
        // the label and the next change starts from it.
        _currentValue = value;
        Label.Text = value.ToString();
    }
}
