namespace Noxel.DailyGift;

/// <summary>Marks the menu's button while a gift waits.</summary>
[UIController(PANEL_NAME)]
public sealed class DailyGiftAvailablePanel : SceneComponent
{
    public const string PANEL_NAME = "DailyReward";

    private readonly Listening _listening = new();
    [Inject] private DailyGiftService _dailyGiftService = null!;
    [UIObjectBinding("GiftAvailableContainer")] private SceneObject _mark = null!;

    public new bool Enabled { get => Object.Active; set => Object.Active = value; }

    protected override void OnDestroyed() => _listening.End();

    [UICreated]
    private void Init()
    {
        _listening.To<DailyGiftEvent>(_dailyGiftService, DailyGiftEvent.DAILY_GIFT_UPDATED, evt => _mark.Active = evt.GiftAvailable);
        _mark.Active = _dailyGiftService.IsAwardAvailable();
    }
}
