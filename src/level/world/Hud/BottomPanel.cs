namespace Noxel.Location;

/// <summary>What the player thinks of the thing before his eyes, and the answer to a key that could do nothing.</summary>
[UIController("UI/Panel/Location/pfBottomPanel@embeded")]
public sealed class BottomPanel : SceneComponent
{
    /// <summary>As long as its clip.</summary>
    private const float AnswerTime = 4;

    /// <summary>Then it makes room for what one looks at meanwhile.</summary>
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
        // Who has begun to do something wants to see it.
        _listening.To<ToolEvent>(_toolService, ToolEvent.BEGUN, _ => _hintPanel.Active = _answerPanel.Active = false);
        // There the ring has to be seen.
        _listening.To<TrapEvent>(_world.Require(), TrapEvent.TRAP_CAPTURED, _ => _hintPanel.Active = _answerPanel.Active = false);
        _listening.To<ToolEvent>(_toolService, ToolEvent.USED, _ => TryShowHint(_selectService.Selected));
        TryShowHint(_selectService.Selected);
    }

    protected override void OnUpdate()
    {
        if (!_answerPanel.Active || Clock.Time < _answerEnd) return;
        _answerPanel.Active = false;
        // About the same thing all has been said.
        if (!ReferenceEquals(_selectService.Selected, _answered)) TryShowHint(_selectService.Selected);
    }

    protected override void OnDestroyed() => _listening.End();

    private void MakeRoom() => _answerEnd = MathF.Min(_answerEnd, _answerBegin + ReadTime);

    private void Answer(string text)
    {
        _answerText.Text = text;
        (_answered, _answerBegin, _answerEnd) = (_selectService.Selected, Clock.Time, Clock.Time + AnswerTime);
        // Off and on again, so that it also comes anew when it is the same.
        _hintPanel.Active = _answerPanel.Active = false;
        _answerPanel.Active = true;
    }

    /// <param name="onlyNew">Something has happened in the house, perhaps far away: what has been said isn't said again.</param>
    private void TryShowHint(ISelectable? selectable, bool onlyNew = false)
    {
        // The house goes on changing while the hand is at work.
        if (_toolService.Tool is { ToolUsed: true } || _trapService.CurrentTrapController != null || _answerPanel.Active) return;
        if (selectable.OrNull() is not { Selected: true, Target: { Alive: true } target }) return;
        var message = _objectAdviceInfoService.GetObjectHintMessage(target);
        if (onlyNew && message == _thought) return;
        _thought = message;
        _hintPanel.Active = !string.IsNullOrEmpty(message);
        if (_hintPanel.Active) _hintText.Text = "#" + message;
    }
}
