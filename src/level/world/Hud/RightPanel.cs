namespace Noxel.Location;

/// <summary>What one can do where one looks, and with what one holds.</summary>
[UIController("UI/Panel/Location/pfRightPanel@embeded")]
public sealed class RightPanel : SceneComponent
{
    private const string BUTTON_CONTAINER = "pfRightPanel";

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
        _buttonContainer = Object.GetChildByPattern(BUTTON_CONTAINER);
        _uiService.Create<LocationButtonsPanel>(UiModel.Create<LocationButtonsPanel>().Container(Object)).Done();
    }
}

/// <summary>Counts the buttons that the player finds.</summary>
[UIController("UI/Panel/Location/pfLocationButtonPanel@embeded")]
public sealed class LocationButtonsPanel : SceneComponent
{
    private const string SHOW_PARAM = "show";
    private const string SHOW_STATE = "Show";
    private const string INIT_STATE = "InitState";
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
        AnimatorTween.Create(Object).SetBool(SHOW_PARAM, true, SHOW_STATE).Done(() =>
        {
            if (!Alive) return;
            Write(Count);
            AnimatorTween.Create(Object).SetBool(SHOW_PARAM, false, INIT_STATE).Done();
        });
    }

    private void Write(int count) => _buttonsLabel.Text = count.ToString();
}
