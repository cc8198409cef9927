/*
 * Drives the panel of one day's gift from its creation until the gift is taken. Init keeps the
 * descriptor and its first award, fills the labels and lets DailyGiftService decide the state. A
 * click asks the service again, locks the screen and sends the request; success locks the panel
 * and applies the award, while failure makes the button usable again. The two subclasses differ
 * only in their template.
 */
using System.Globalization;

namespace Noxel.DailyGift;

/// <summary>Shows one day's gift: taken, ready to be taken, or still to come.</summary>
public abstract class DailyGiftPanel : SceneComponent
{
    private const string LockingParam = "Lock";
    private const string UnlockingParam = "Unlock";
    private const string LockingState = "LockingState";
    private const string UnlockingState = "UnlockingState";
    private const string DayKey = "#dlgDailyGift_lblDay";

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<DailyGiftPanel>();

    [Inject] private ErrorService _errorService = null!;
    [Inject] private DailyGiftService _dailyGiftService = null!;
    [Inject] private AwardService _awardService = null!;
    [Inject] private DropService _dropService = null!;
    [Inject] private L10nService _l10NService = null!;
    [Inject] private OverlayManager _overlayManager = null!;
    [UITextBinding("CountButtons")] private TextBinding _count = null!;
    [UITextBinding("DayNumber")] private TextBinding _dayNumber = null!;
    [UIComponentBinding("ButtonsIcon")] private IconElement _icon = null!;
    [UIComponentBinding("GiftButton")] private Button _giftButton = null!;
    private DailyGiftDescriptor _descriptor = null!;
    private AwardDescriptor _award = null!;

    [UICreated]
    private void Init(DailyGiftDescriptor descriptor)
    {
        _descriptor = descriptor;
        _award = descriptor.GetAward() ?? throw new InvalidOperationException($"Day {descriptor.Id} gives nothing");
        _dayNumber.Text = _l10NService.Message(DayKey, new Dictionary<string, string> { ["day"] = descriptor.Id });
        _count.Text = _award.Value;
        _icon.Icon = descriptor.IconPath;
        UpdateState();
    }

    /// <summary>
    /// Suppose the days start at 1, the model's Day is 3 and the last gift was taken yesterday.
    /// Panels 1 and 2 are locked, panel 3 plays the unlocking animation, and later panels get no
    /// animation and a button that can't be pressed.
    /// </summary>
    private void UpdateState()
    {
        var day = _descriptor.GetId();
        _giftButton.Interactable = _dailyGiftService.CanTake(day);
        if (_dailyGiftService.IsTaken(day)) Lock();
        else if (_giftButton.Interactable) AnimatorTween.Create(Object).SetBool(UnlockingParam, true, UnlockingState).Done();
    }

    private void Lock() => AnimatorTween.Create(Object).SetBool(LockingParam, true, LockingState).Done();

    [UIOnClick("GiftButton")]
    private void OnGiftButtonClick()
    {
        // Switched off before the check and the request, so that a second click can't send another
        // request. It stays off when the check below fails.
        _giftButton.Interactable = false;
        // The dialog may have been open since yesterday: the server would give another day's gift than this one.
        if (!_dailyGiftService.CanTake(_descriptor.GetId())) return;
        _overlayManager.LockScreen("#pnlLock_lblWaiting");
        // The service updates its model before OnTaken runs. It turns a null answer from the
        // server into an exception, so a refusal also ends in OnRefused.
        _dailyGiftService.TakeGift().Done(OnTaken, OnRefused);
    }

    private void OnTaken()
    {
        // Both outcomes release the overlay first, so an exception further down can't leave the
        // screen locked.
        _overlayManager.UnlockScreen();
        Lock();
        _awardService.ApplyAward(_award);
        _dropService.ShowDrop(new Drop(DropType.BUTTONS, int.Parse(_award.Value, CultureInfo.InvariantCulture)), Object);
    }

    private void OnRefused(Exception error)
    {
        _overlayManager.UnlockScreen();
        _logger.Error("Can't give daily award", error);
        _giftButton.Interactable = true;
        _errorService.HandleError(error);
    }
}

[UIController("UI/DailyGift/Panel/pfDailyGiftButtonsPanel@embeded")]
public sealed class StandardDailyGiftPanel : DailyGiftPanel;

[UIController("UI/DailyGift/Panel/pfLastDailyGiftButtonsPanel@embeded")]
public sealed class LastDailyGiftPanel : DailyGiftPanel;
