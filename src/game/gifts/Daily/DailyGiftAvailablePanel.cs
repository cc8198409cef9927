namespace Noxel.DailyGift;

/// <summary>Marks the menu's button while a gift waits.</summary>
[UIController(PANEL_NAME)]
public sealed class DailyGiftAvailablePanel : SceneComponent
{
    public const string PANEL_NAME = "DailyReward";

    [Inject] private DailyGiftService _dailyGiftService = null!;
    [UIObjectBinding("GiftAvailableContainer")] private SceneObject _mark = null!;

    public new bool Enabled { get => Object.Active; set => Object.Active = value; }

    /// <summary>Looks in every frame, since a new gift comes at midnight.</summary>
    protected override void OnUpdate() => _mark.Active = _dailyGiftService.IsAwardAvailable();

    [UICreated]
    private void Init() => _mark.Active = _dailyGiftService.IsAwardAvailable();
}
