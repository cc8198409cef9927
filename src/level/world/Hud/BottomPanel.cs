namespace Noxel.Location;

/// <summary>Shows what the player thinks of the thing that he looks at, and the answer when a key could do nothing.</summary>
[UIController("UI/Panel/Location/pfBottomPanel@embeded")]
public sealed class BottomPanel : SceneComponent
{
    /// <summary>For how many seconds an answer is shown. This is the length of its animation clip.</summary>
    private const float AnswerTime = 4;

    /// <summary>After this many seconds the answer goes if the player looks at something else.</summary>
    private const float ReadTime = 2;

    private readonly Listening _listening = new();
    [Inject] private SelectService _selectService = null!;
    [Inject] private ObjectAdviceInfoService _objectAdviceInfoService = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private ToolService _toolService = null!;
    [Inject] private TrapService _trapService = null!;
    [Inject] private AnswerService _answerService = null!;
    [UIObjectBinding("pfHintPanel")] private SceneObject _hintPanel = null!;
    [UIComponentBinding("HintText")] private UILabel _hintText = null!;
    [UIObjectBinding("pfAnswerPanel")] private SceneObject _answerPanel = null!;
    [UIComponentBinding("AnswerText")] private UILabel _answerText = null!;

    private ISelectable? _answered;
    private string? _thought;
    private float _answerBegin, _answerEnd;

    protected override void OnStarted()
    {
        _hintPanel.Active = _answerPanel.Active = false;
        _listening.To<AnswerEvent>(_answerService, AnswerEvent.SAID, evt => Answer(evt.Text));
        _listening.To<SelectEvent>(_selectService, SelectEvent.SELECTED, evt =>
        {
            if (!ReferenceEquals(evt.LocationObject, _answered)) MakeRoom();
            TryShowHint(evt.LocationObject);
        });
        _listening.To<SelectEvent>(_selectService, SelectEvent.DESELECTED, _ =>
        {
            _hintPanel.Active = false;
            MakeRoom();
        });
        _listening.To<WorldObjectEvent>(_world.Require(), WorldObjectEvent.CHANGED, _ => TryShowHint(_selectService.Selected, onlyNew: true));
        // The player wants to see what his hand does.
        _listening.To<ToolEvent>(_toolService, ToolEvent.BEGUN, _ => _hintPanel.Active = _answerPanel.Active = false);
        // The text would hide the ring that shows how far the player has freed himself.
        _listening.To<TrapEvent>(_world.Require(), TrapEvent.TRAP_CAPTURED, _ => _hintPanel.Active = _answerPanel.Active = false);
        _listening.To<ToolEvent>(_toolService, ToolEvent.USED, _ => TryShowHint(_selectService.Selected));
        TryShowHint(_selectService.Selected);
    }

    protected override void OnUpdate()
    {
        if (!_answerPanel.Active || Clock.Time < _answerEnd) return;
        _answerPanel.Active = false;
        // After the answer there is nothing more to say about the same thing.
        if (!ReferenceEquals(_selectService.Selected, _answered)) TryShowHint(_selectService.Selected);
    }

    protected override void OnDestroyed() => _listening.End();

    private void MakeRoom() => _answerEnd = MathF.Min(_answerEnd, _answerBegin + ReadTime);

    private void Answer(string text)
    {
        _answerText.Text = text;
        (_answered, _answerBegin, _answerEnd) = (_selectService.Selected, Clock.Time, Clock.Time + AnswerTime);
        // Switched off and on again, so that the animation starts anew even if an answer is still shown.
        _hintPanel.Active = _answerPanel.Active = false;
        _answerPanel.Active = true;
    }

    /// <param name="onlyNew">Doesn't show the same line again. For changes in the house, which may be far away from the player.</param>
    private void TryShowHint(ISelectable? selectable, bool onlyNew = false)
    {
        // Changes in the house may come at any time, even while the player uses a tool or is in a trap.
        if (_toolService.Tool is { ToolUsed: true } || _trapService.CurrentTrapController != null || _answerPanel.Active) return;
        if (selectable.OrNull() is not { Selected: true, Target: { Alive: true } target }) return;
        var message = _objectAdviceInfoService.GetObjectHintMessage(target);
        if (onlyNew && message == _thought) return;
        _thought = message;
        _hintPanel.Active = !string.IsNullOrEmpty(message);
        if (_hintPanel.Active) _hintText.Text = "#" + message;
    }
}
