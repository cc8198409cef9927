/*
 * Sells a further day to a player who has died, or ends the game. The price is checked against the
 * balance when the dialog opens, on each money update and at the click. A purchase locks the
 * screen, sends a snapshot to the shop and, once that succeeds, starts the next iteration. If it
 * fails, the screen is unlocked and the dialog stays open for another try.
 */
namespace Noxel.Session.UI;

/// <summary>Opens when the player has no days left, and offers him another one for buttons.</summary>
[UIController("UI/Dialog/pfBuyLifeDialog@embeded")]
public sealed class BuyLifeDialog : StandardDialog
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<BuyLifeDialog>();

    private readonly Listening _listening = new();
    [Inject] private BonusLifeDescriptor _bonusLifeDescriptor = null!;
    [Inject] private ShopService _shopService = null!;
    [Inject] private MoneyService _moneyService = null!;
    [Inject] private SessionService _sessionService = null!;
    [Inject] private SnapshotAutosaveProducer _autosaveProducer = null!;
    [Inject] private ButtonsShopService _buttonsShopService = null!;
    [Inject] private OverlayManager _overlayManager = null!;
    [Inject] private DialogService _dialogService = null!;
    [Inject] private L10nService _l10nService = null!;
    [Inject] private IoCProvider<DeathLessonService> _deathLessonService = null!;
    [UIComponentBinding("PriceButton")] private PriceButton _priceButton = null!;
    [UITextBinding("Message")] private TextBinding _message = null!;
    [UIComponentBinding("ResourcePanel", true)] private ResourcePanel ResourcePanel { get; set; } = null!;

    /// <summary>
    /// Ends the subscription made in Init, which could otherwise outlive the dialog and call into
    /// it.
    /// </summary>
    protected override void OnDestroyed() => _listening.End();

    [UICreated]
    private void Init()
    {
        _priceButton.PriceText = _bonusLifeDescriptor.Price.ToString();
        _priceButton.SetCurrency(PriceButton.CurrencyType.BUTTONS);
        _listening.To<MoneyEvent>(_moneyService, MoneyEvent.UPDATED, _ => ShowWhetherAffordable());
        ShowWhetherAffordable();
    }

    private void ShowWhetherAffordable()
    {
        // One result feeds both the button and the choice of text. With a price of 10 and too
        // little money, the text that names the price appears only while the buttons shop is
        // closed.
        var tooDear = _priceButton.TooDear = !_moneyService.HasMoney(_bonusLifeDescriptor.Price);
        // Without a way to get buttons here, the player has to know what else he can do.
        var text = tooDear && !_buttonsShopService.IsOpen
            ? _l10nService.Message("#life_tooDear", new Dictionary<string, string> { ["price"] = $"{_bonusLifeDescriptor.Price}" })
            : _l10nService.Message("#life_text");
        // The advice that follows each death is shown here, too, and again if the player buys a day.
        _message.Text = _deathLessonService.Get()?.Lesson is { Length: > 0 } lesson ? $"{text}\n\n{lesson}" : text;
    }

    [UIOnClick("PriceButton")]
    private void OnPriceClick()
    {
        if (!_moneyService.HasMoney(_bonusLifeDescriptor.Price))
        {
            _buttonsShopService.SayTooDear();
            return;
        }
        _overlayManager.LockScreen("#pnlLock_lblWaiting");
        // The snapshot goes along with the purchase, so it has to be taken before the outcome is
        // known.
        _shopService.BuyLife(_autosaveProducer.TakeSnapshotWithBonusLife()).Done(OnBought, error =>
        {
            _overlayManager.UnlockScreen();
            _logger.Error($"Buy life error '{error.Message}", error);
            _dialogService.ShowDefaultError("#purchaseException_error");
        });
    }

    private void OnBought()
    {
        _overlayManager.UnlockScreen();
        Hide();
        // The life is written off only after a successful purchase, and before the next iteration
        // starts.
        _sessionService.GameSession.WriteOffBonusLife();
        _sessionService.StartIteration().Done();
    }

    [UIOnClick("ExitButton")]
    private void OnExitButtonClick()
    {
        Hide();
        _sessionService.LoseGame();
    }
}
