namespace Noxel.Tutorial;

/// <summary>Owns the layer above the game's interface on which the tutorial shows its texts and arrows.</summary>
public sealed class TutorialUIManager : SceneComponent
{
    public const string CONTAINER_NAME = "TutorialContainer";
    private const string ContainerPath = "UI/Tutorial/pfTutorialContainer@embeded";
    private const int SortingOrder = 1000;
    private const int Depth = -10;

    [Inject] private UIService _uiService = null!;
    [Inject] private ScreenStructureManager _screenStructureManager = null!;
    [Inject] private LeftMenuManager _leftMenuManager = null!;
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    [Inject] private IoCProvider<NotificationManager> _notificationManager = null!;
    [Inject] private Calm _calm = null!;
    private SceneObject? _tutorialContainer;
    private TutorialOverlayController? _overlay;
    private Canvas? _canvas;
    private bool _needToShowOverlay;

    public SceneObject? TutorialContainer => _tutorialContainer.OrNull();

    public TutorialOverlayController? Overlay => _overlay.OrNull();

    /// <summary>Seconds of game time in which a lesson could be read.</summary>
    public float SecondsSeen { get; private set; }

    /// <summary>Whether a key may press the control. Keys reach the same controls as taps.</summary>
    public bool LetsPress(SceneObject control) => Overlay is not { } overlay || overlay.Lets(control);

    /// <summary>Whether lessons are visible: not in a pause, in a dialog, while the player dies or is hunted, or beside another text that he reads.</summary>
    public bool TutorialContainerActive =>
        _leftMenuManager.LeftPanelEnabled && Clock.TimeScale > 0 && !_dialogManager.Require().HasAnyDialog() && _calm.Reigns && !ReadsAnother;

    private bool ReadsAnother => _notificationManager.Get().OrNull() is { } others
        && (others.HasNotification<LessonNotificationPanel>() || others.HasNotification<SuggestNotificationPanel>());

    public IPromise CreateTutorialUiContainer() => _uiService.CreateWithoutController(ContainerPath).Then(container =>
    {
        if (!Alive) Destroy(container);
        else if (container != null) AddComponents(container);
    });

    public void ShowOverlay() => SetOverlay(true);

    public void HideOverlay() => SetOverlay(false);

    protected override void OnUpdate()
    {
        var active = TutorialContainerActive;
        if (active) SecondsSeen += Clock.Delta;
        // Only the canvas is switched off. Without the object, its animations would start anew.
        if (_canvas.OrNull() is { } canvas) canvas.Enabled = active;
    }

    private void AddComponents(SceneObject container)
    {
        container.Name = CONTAINER_NAME;
        _tutorialContainer = container;
        _screenStructureManager.AttachToFullScreen(container, Depth);
        ((RectTransform)container.Transform).Stretch();
        _canvas = container.Add<Canvas>();
        (_canvas.OverrideSorting, _canvas.SortingOrder) = (true, SortingOrder);
        container.Add<UiRaycaster>();
        _uiService.Create<TutorialOverlayController>(UiModel.Create<TutorialOverlayController>().Container(container)).Done(overlay =>
        {
            _overlay = overlay;
            SetOverlay(_needToShowOverlay);
        });
    }

    private void SetOverlay(bool shown)
    {
        _needToShowOverlay = shown;
        if (Overlay is { } overlay) overlay.Object.Active = shown;
    }
}

/// <summary>A line of the tutorial's text above the player's hands.</summary>
[UIController(PREFAB)]
public sealed class TutorialUIMessagePanel : SceneComponent
{
    public const string PREFAB = "UI/Tutorial/Panel/pfTutorialUiMessagePanel@embeded";

    /// <summary>A line about the monster stays for so many seconds after it is out of sight: a post of the railing may hide it for a moment.</summary>
    private const float Moment = 0.4f;

    [UITextBinding("HintText")] private TextBinding _textBinding = null!;
    private Func<bool>? _isOver;
    private Action? _end;
    private float _over;

    /// <summary>Calls <paramref name="end"/> once the line is no longer true, for example because the monster that it is about has gone.</summary>
    public void EndWhen(Func<bool> isOver, Action end) => (_isOver, _end) = (isOver, end);

    protected override void OnUpdate()
    {
        if (_isOver == null) return;
        _over = _isOver() ? _over + Clock.Delta : 0;
        if (_over <= Moment) return;
        _isOver = null;
        _end?.Invoke();
    }

    [UICreated]
    private void Init(string text) => _textBinding.Text = text;
}
