/*
 * Puts the counter of the player's buttons into the right-hand panel and lets other code show or
 * hide a part of that panel. RightPanel finds its container by name when it is created, then
 * creates LocationButtonsPanel inside its own object. From then on the counter works alone: it
 * reads the money from the services and listens for BUTTON_TAKEN until it is destroyed.
 */
namespace Noxel.Location;

/// <summary>The buttons for what the player can do with the thing that he looks at and with the tool in his hand.</summary>
[UIController("UI/Panel/Location/pfRightPanel@embeded")]
public sealed class RightPanel : SceneComponent
{
    private const string ButtonContainer = "pfRightPanel";

    [Inject] private UIService _uiService = null!;
    private SceneObject? _buttonContainer;

    /// <summary>
    /// Before Init has found the container, this reads false, and setting it changes nothing.
    /// </summary>
    public bool ButtonsEnabled
    {
        get => _buttonContainer is { Active: true };
        set
        {
            if (_buttonContainer is { } container) container.Active = value;
        }
    }

    [UICreated]
    private void Init()
    {
        _buttonContainer = Object.GetChildByPattern(ButtonContainer);
        _uiService.Create<LocationButtonsPanel>(UiModel.Create<LocationButtonsPanel>().Container(Object)).Done();
    }
}

/// <summary>Shows how much money the player has (in this game, buttons) when he finds some.</summary>
[UIController("UI/Panel/Location/pfLocationButtonPanel@embeded")]
public sealed class LocationButtonsPanel : SceneComponent
{
    private const string ShowParam = "show";
    private const string ShowState = "Show";
    private const string InitState = "InitState";
    /// <summary>
    /// The same number flies for a find of one button as for a find of ten.
    /// </summary>
    private const int FlyingButtons = 15;

    private readonly Listening _listening = new();
    [Inject] private MoneyService _moneyService = null!;
    [Inject] private ButtonService _buttonService = null!;
    [Inject] private DropService _dropService = null!;
    [Inject] private DropFinishPositionFinder _dropFinishPositionFinder = null!;
    [UITextBinding("ButtonsLabel")] private TextBinding _buttonsLabel = null!;
    [UIObjectBinding("Sign")] private SceneObject _sign = null!;

    /// <summary>
    /// Buttons still under way count as owned: 10 in MoneyService and 3 under way show as 13.
    /// </summary>
    private int Count => _moneyService.Money + _buttonService.Underway;

    protected override void OnDestroyed() => _listening.End();

    [UICreated]
    private void Init()
    {
        Write(Count);
        _dropFinishPositionFinder.RegisterContainerForDrop(DropType.LOCATION_BUTTONS, _sign);
        _listening.To<ButtonEvent>(_buttonService, ButtonEvent.BUTTON_TAKEN, evt => OnButtonTaken(evt.CountButtons));
    }

    /// <summary>
    /// Count already holds the find when the event comes, so it is taken off first: with a Count of
    /// 13 and 3 found, the label shows 10 during the animation and 13 after it.
    /// </summary>
    private void OnButtonTaken(int found)
    {
        // The player may have spent buttons since the last update.
        Write(Count - found);
        _dropService.ShowDrop(new Drop(DropType.LOCATION_BUTTONS, FlyingButtons));
        AnimatorTween.Create(Object).SetBool(ShowParam, true, ShowState).Done(() =>
        {
            // The panel may be destroyed while the animation runs.
            if (!Alive) return;
            Write(Count);
            AnimatorTween.Create(Object).SetBool(ShowParam, false, InitState).Done();
        });
    }

    private void Write(int count) => _buttonsLabel.Text = count.ToString();
}
