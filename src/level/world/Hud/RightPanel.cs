namespace Noxel.Location;

/// <summary>What one can do where one looks, and with what one holds.</summary>
[UIController("UI/Panel/Location/pfRightPanel@embeded")]
public sealed class RightPanel : SceneComponent
{
    private const string ButtonContainer = "pfRightPanel";

    [Inject] private UIService _uiService = null!;
    private SceneObject? _buttonContainer;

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

/// <summary>Counts the buttons that the player finds.</summary>
[UIController("UI/Panel/Location/pfLocationButtonPanel@embeded")]
public sealed class LocationButtonsPanel : SceneComponent
{
    private const string ShowParam = "show";
    private const string ShowState = "Show";
    private const string InitState = "InitState";
    private const int FlyingButtons = 15;

    private readonly Listening _listening = new();
    [Inject] private MoneyService _moneyService = null!;
    [Inject] private ButtonService _buttonService = null!;
    [Inject] private DropService _dropService = null!;
    [Inject] private DropFinishPositionFinder _dropFinishPositionFinder = null!;
    [UITextBinding("ButtonsLabel")] private TextBinding _buttonsLabel = null!;
    [UIObjectBinding("Sign")] private SceneObject _sign = null!;

    private int Count => _moneyService.Money + _buttonService.Underway;

    protected override void OnDestroyed() => _listening.End();

    [UICreated]
    private void Init()
    {
        Write(Count);
        _dropFinishPositionFinder.RegisterContainerForDrop(DropType.LOCATION_BUTTONS, _sign);
        _listening.To<ButtonEvent>(_buttonService, ButtonEvent.BUTTON_TAKEN, evt => OnButtonTaken(evt.CountButtons));
    }

    private void OnButtonTaken(int found)
    {
        // Some may have been spent since the last ones.
        Write(Count - found);
        _dropService.ShowDrop(new Drop(DropType.LOCATION_BUTTONS, FlyingButtons));
        AnimatorTween.Create(Object).SetBool(ShowParam, true, ShowState).Done(() =>
        {
            if (!Alive) return;
            Write(Count);
            AnimatorTween.Create(Object).SetBool(ShowParam, false, InitState).Done();
        });
    }

    private void Write(int count) => _buttonsLabel.Text = count.ToString();
}
