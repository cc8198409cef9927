namespace Noxel.Suggest;

/// <summary>Gives hints, and takes each away when the player has done what it asks for.</summary>
public sealed class SuggestService : SceneComponent, IWorldServiceInitiable
{
    private readonly Listening _listening = new();
    [Inject] private SuggestHandlerManager _handlerManager = null!;
    [Inject] private SuggestRulesService _rulesService = null!;
    [Inject] private NotificationService _notificationService = null!;
    [Inject] private ToolService _toolService = null!;
    [Inject] private SelectService _selectService = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private IterationService _iterationService = null!;
    [Inject] private IoCProvider<NotificationManager> _notificationManager = null!;
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    [Inject] private IoCProvider<TutorialService> _tutorialService = null!;
    [Inject] private IoCProvider<IHintPrice> _price = null!;

    private float _pauseEnd;
    private bool _ledOn, _reading;
    private PinCodeController? _code;

    /// <summary>The player has asked for a hint, so he knows how.</summary>
    public bool Asked { get; private set; }

    /// <summary>True if the next hint costs no video. The first hints are free, and so is the answer that there is none.</summary>
    public bool IsFree => _tutorialService.Require().TutorialActive || !_price.Require().NeedsVideo || !CanSuggest();

    /// <summary>Seconds until the player may have another hint. He can ask for the present one again as long as it is shown.</summary>
    public float SecondsToNext => _handlerManager.Shown != null ? 0 : MathF.Max(0, _pauseEnd - Clock.Time);

    public void Init()
    {
        var world = _world.Require();
        _listening.To<ToolEvent>(_toolService, ToolEvent.TOOK, OnTool);
        _listening.To<ToolEvent>(_toolService, ToolEvent.DROPPED, OnTool);
        _listening.To<StateEvent>(world, StateEvent.CHANGED, evt =>
        {
            if (evt.StateController is { } thing) Done(_rulesService.CheckObjectSuggest(thing.ObjectId, thing.ObjectState));
        });
        _listening.To<UseToolEvent>(world, UseToolEvent.TOOL_USED, evt =>
        {
            if (evt.StateController is not { } thing) return;
            Done(_rulesService.CheckUseToolSuggest(thing.ObjectId));
            // When a tool changes a thing's state, no StateEvent follows, so the new state is checked here.
            Done(_rulesService.CheckObjectSuggest(thing.ObjectId, thing.ObjectState));
        });
        _listening.To<FlashlightEvent>(world, FlashlightEvent.FLASHLIGHT_TAKEN, evt => OnTool(evt.FlashlightModel.ToolType, evt.FlashlightModel.ToolId));
        // The hint's text would cover the last scene and the result.
        _listening.To<IterationFinishedEvent>(_iterationService, IterationFinishedEvent.FINISHED, _ => HideWords());
        _listening.To<IterationEvent>(_iterationService, IterationEvent.START_COMPLETED, _ => _handlerManager.Renew());
    }

    public void MakeSuggest()
    {
        Asked = true;
        // The answer comes at once, so it replaces all notifications that are shown or still waiting.
        _notificationManager.Get().OrNull()?.Hide<UINotification>();
        var again = _handlerManager.Shown != null;
        if (!_handlerManager.MakeSuggest()) _notificationService.ShowAlertNotification(AlertNotification.Create("#noSuggest").Controller(typeof(SuggestNotificationPanel)).Get());
        else if (!again && !_tutorialService.Require().TutorialActive) _pauseEnd = Clock.Time + _price.Require().PauseSeconds;
    }

    public bool CanSuggest() => _handlerManager.HasSuggest();

    /// <summary>Hides the hint's text when the player opens a dialog, such as a note that it would cover.</summary>
    protected override void OnUpdate()
    {
        var reading = _dialogManager.Get().OrNull() is { } dialogs && dialogs.HasAnyDialog();
        if (reading && !_reading) HideWords();
        _reading = reading;
        ReadCode();
    }

    protected override void OnDestroyed() => _listening.End();

    /// <summary>Checked in each frame, since the player may switch the light on while he already looks at the code.</summary>
    private void ReadCode()
    {
        var code = _selectService.GetSelectedComponent<PinCodeController>() is { CodeTextEnabled: true } lit ? lit : null;
        if (code == _code) return;
        _code = code;
        if (code == null) return;
        Done(_rulesService.CheckFlashlightSuggest());
        _handlerManager.CancelCode();
    }

    private void HideWords()
    {
        if (_notificationManager.Get().OrNull() is not { } notifications) return;
        notifications.Hide<SuggestNotificationPanel>();
        notifications.Hide<LessonNotificationPanel>();
    }

    private void OnTool(ToolEvent evt)
    {
        if (evt.Tool is { } tool) OnTool(tool.ToolType, tool.ToolId);
    }

    private void OnTool(ToolType type, string? id)
    {
        Done(_rulesService.CheckToolSuggest(id, type));
        _handlerManager.Cancel(type, id);
    }

    /// <summary>A player who has followed a hint can ask for the next one at once, but only every other time: hints mustn't lead him all the way out.</summary>
    private void Done(bool current)
    {
        if (!current) return;
        if (_handlerManager.Shown != null && (_ledOn = !_ledOn)) _pauseEnd = 0;
        _handlerManager.Cancel();
    }
}
