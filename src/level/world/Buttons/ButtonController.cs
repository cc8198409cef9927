namespace Noxel.Location;

/// <summary>A pile of buttons, which are the money of this house.</summary>
public sealed class ButtonController : SelectableStateObjectController
{
    private const float TimeToGo = 7;

    [Inject] private ButtonService _buttonService = null!;
    [Inject] private TimerService _timerService = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    private int _count;

    public override void Init(StateModel model)
    {
        base.Init(model);
        _count = ((ButtonModel)model).Count;
    }

    public void Interact()
    {
        if (IsLastState(ObjectState)) return;
        _buttonService.AddButtons(_count);
        MoveToNextState();
        // The player can't select the pile any more while its buttons fly away.
        if (Object.Get<Collider>() is { } pile) pile.Enabled = false;
        _timerService.Wait(TimeToGo).Done(DestroyObject);
    }

    public void DestroyObject()
    {
        if (!Alive) return;
        _world.Get()?.RemoveController(Object.Name);
        Destroy(Object);
    }
}

/// <summary>Credits the buttons that the player finds.</summary>
public sealed class ButtonService : GameEventDispatcher
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<ButtonService>();

    [Inject] private ButtonEndpoint _buttonEndpoint = null!;
    [Inject] private MoneyService _moneyService = null!;

    /// <summary>Buttons that the player has found, but that are not yet part of his balance.</summary>
    public int Underway { get; private set; }

    public void AddButtons(int count)
    {
        Underway += count;
        Dispatch(new ButtonEvent(ButtonEvent.BUTTON_TAKEN, count));
        Promise.Resolved().Then(() => _buttonEndpoint.AddButtons(count)).Done(
            () =>
            {
                Underway -= count;
                _moneyService.Add(count);
            },
            error =>
            {
                Underway -= count;
                _logger.Info("Can't add buttons in server ", error);
            });
    }
}

public sealed class ButtonEndpoint
{
    private const int MaxRetryCount = 5;

    [Inject] private EarningService _earningService = null!;

    public IPromise AddButtons(int count) =>
        _earningService.Send<bool>(ApiRequest.Create("buttons/add").AddParam("buttonCount", count).MaxRetryCount(MaxRetryCount));
}
