namespace Noxel.DailyGift;

/// <summary>Shows the gifts of all days. The last day's gift has a place of its own.</summary>
[UIController("UI/DailyGift/Dialog/pfDailyGiftDialog@embeded")]
public sealed class DailyGiftDialog : StandardDialog
{
    [Inject] private UIService _uiService = null!;
    [Inject] private DescriptorCollection<DailyGiftDescriptor> _gifts = null!;
    [Inject] private DropFinishPositionFinder _dropFinishPositionFinder = null!;
    [UIComponentBinding("ResourcePanel", true)] private ResourcePanel ResourcePanel { get; set; } = null!;
    [UIObjectBinding("DaysContainer")] private SceneObject _days = null!;

    /// <summary>In the template's name the "C" of "Container" is a Cyrillic letter.</summary>
    [UIObjectBinding("LastDailyGift\u0421ontainer")] private SceneObject _lastDay = null!;

    [UICreated]
    private void Init()
    {
        _dropFinishPositionFinder.RegisterContainerForDrop(DropType.BUTTONS, ResourcePanel.ButtonsPanel);
        var gifts = _gifts.Values;
        _uiService.Create(UiCollectionModel.Create<StandardDailyGiftPanel>(gifts[..^1]).Container(_days)).Done();
        _uiService.Create<LastDailyGiftPanel>(UiModel.Create<LastDailyGiftPanel>(gifts[^1]).Container(_lastDay)).Done();
    }

    [UIOnClick("CloseButton")]
    private void OnCloseButtonClick() => Hide();
}
