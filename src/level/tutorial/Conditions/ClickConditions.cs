/*
 * Waits until the player clicks a given control or, in one variant, until a time has passed. Check
 * looks for the control on each call until its click event is found, then adds a handler that sets
 * the flag which Check returns. The subclasses choose the component that carries the event.
 * Destroy takes the handler off again.
 */
namespace Noxel.Tutorial;

/// <summary>Waits for a click on a control, which may appear only later.</summary>
public abstract class TutorialClickCondition : ITutorialCondition
{
    [Inject] private ScreenStructureManager _screenStructureManager = null!;
    private string _targetId = "";
    /// <summary>
    /// Null until the event is found. Once set, it stops the search, so the handler is added a
    /// single time.
    /// </summary>
    private UiEvent? _click;
    private bool _checked;

    protected abstract IVantorLogger Logger { get; }
    protected abstract string ComponentName { get; }

    public virtual void Init()
    {
    }

    public virtual void Configure(TutorialConditionDescriptor descriptor) => _targetId = descriptor.Require("target");

    /// <summary>
    /// A click counts only after a Check has found the control, so the condition has to be polled
    /// from the start of the step.
    /// </summary>
    public virtual bool Check()
    {
        CheckTarget();
        return _checked;
    }

    public void Destroy()
    {
        _click?.Remove(OnButtonClick);
        _click = null;
    }

    /// <summary>
    /// Changes the spelling of the type's name: TutorialUIClickCondition is logged as
    /// TutorialUiClickCondition.
    /// </summary>
    public override string ToString() => $"{GetType().Name.Replace("UI", "Ui")}(target={_targetId})";

    protected abstract UiEvent? FindClick(SceneObject target);

    private void CheckTarget()
    {
        if (_click != null || _screenStructureManager.ScreenUiContainer?.GetChildByPath(_targetId, includeNotActive: true) is not { } target) return;
        _click = FindClick(target);
        if (_click == null) Logger.Error($"Target='{_targetId}' not contains '{ComponentName}' component");
        _click?.Add(OnButtonClick);
    }

    private void OnButtonClick() => _checked = true;
}

public class TutorialUIClickCondition : TutorialClickCondition
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<TutorialUIClickCondition>();

    protected override IVantorLogger Logger => _logger;
    protected override string ComponentName => nameof(Button);

    protected override UiEvent? FindClick(SceneObject target) => target.InChildren<Button>(inactive: true)?.OnClick;
}

public sealed class TutorialUIClickComponentCondition : TutorialClickCondition
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<TutorialUIClickComponentCondition>();

    protected override IVantorLogger Logger => _logger;
    protected override string ComponentName => nameof(UIClickComponent);

    protected override UiEvent? FindClick(SceneObject target) => target.InChildren<UIClickComponent>(inactive: true)?.OnClick;
}

/// <summary>Waits for a click on a control, but only for so many seconds.</summary>
public sealed class TutorialUIClickOrWaitCondition : TutorialUIClickCondition
{
    private readonly TutorialWaitTimeCondition _wait = new();

    public override void Init() => _wait.Init();

    public override void Configure(TutorialConditionDescriptor descriptor)
    {
        base.Configure(descriptor);
        _wait.Configure(descriptor);
    }

    /// <summary>
    /// With a duration of 5 and Init at 10, this holds from 15 on without a click. The click comes
    /// first, so the control is still searched for while time runs.
    /// </summary>
    public override bool Check() => base.Check() || _wait.Check();
}
