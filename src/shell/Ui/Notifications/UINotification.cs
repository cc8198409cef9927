/*
 * Animates one notification panel on behalf of NotificationManager, which adds this component,
 * calls Show when the panel's turn comes and Hide when it ends. A swipe doesn't move the panel
 * directly: OnSwipe stores the direction and calls HideDelegate, the manager calls Hide, and Hide
 * picks the way out from the stored direction. When the fade ends, OnFaded either destroys the
 * panel or resets it for another showing.
 */
namespace Noxel.Notification;

/// <summary>Moves a notification's panel in and out, and lets the player swipe it away.</summary>
public sealed class UINotification : SceneComponent
{
    private const float PanelStartPosition = 0;
    private const float PanelSlideTime = 0.7f;
    private const float Margin = 10;

    [Inject] private IGestureService _gestureService = null!;
    [Inject] private ScreenStructureManager _screenStructureManager = null!;
    private Tween? _tweener;
    private ContainerFadeTween? _fadeTween;
    private HorizontalSwipeDirection _horizontalDirection;
    /// <summary>
    /// UP is the default so that a notification that ends without a swipe, for example by its
    /// timeout, leaves through the top.
    /// </summary>
    private VerticalSwipeDirection _verticalDirection = VerticalSwipeDirection.UP;
    private bool _deleteOnComplete = true;

    /// <summary>Seconds on the screen; with 0 the notification stays.</summary>
    public int Timeout { get; set; }

    /// <summary>Real time after which the notification is no longer worth showing.</summary>
    public float ExpirationTime { get; set; }
    /// <summary>
    /// While the manager is muted, a notification is still shown if one of these tags is excluded
    /// at the current mute level.
    /// </summary>
    public List<string> Tags { get; } = [];
    /// <summary>
    /// Stays null when the manager was told that the notification can't be closed; a swipe then
    /// hides nothing.
    /// </summary>
    public Action? HideDelegate { get; set; }
    public bool Muted { get; set; }
    public bool Expired => ExpirationTime <= Clock.RealTime;

    private RectTransform Place => (RectTransform)Transform;

    public void Show()
    {
        _tweener?.Kill();
        // The target depends on the panel's height, so the layout must be current first. A height
        // of 80 gives a target of -10 - 80 = -90.
        Place.RebuildNow();
        _tweener = Tween.MoveY(Place, -Margin - Place.Rect.Height, PanelSlideTime).Real();
        Object.InChildren<DialogSound>()?.Play(opening: true);
    }

    public void Hide(bool deleteOnComplete)
    {
        // Kept in a field because OnFaded needs it when the fade is over.
        _deleteOnComplete = deleteOnComplete;
        _tweener?.Kill();
        var width = _screenStructureManager.ScreenLayout!.ScreenSize.X;
        // Up wins over a sideways direction, so a diagonal swipe up and to the right leaves
        // through the top. With no matching direction the panel fades in place.
        _tweener = (_verticalDirection, _horizontalDirection) switch
        {
            (VerticalSwipeDirection.UP, _) => Tween.MoveY(Place, PanelStartPosition, PanelSlideTime).Real(),
            (_, HorizontalSwipeDirection.RIGHT) => Tween.MoveX(Place, width, PanelSlideTime).Real(),
            (_, HorizontalSwipeDirection.LEFT) => Tween.MoveX(Place, -width, PanelSlideTime).Real(),
            _ => null,
        };
        _fadeTween?.Kill();
        _fadeTween = ContainerFadeTween.Create(Object, OnFaded);
        _fadeTween.FadeIn(PanelSlideTime, 0);
    }

    protected override void OnCreated()
    {
        this.Inject();
        // As a leading line the panel isn't positioned by TopLine, which would otherwise compete
        // with the slide; the other lines move below its bottom edge.
        Object.Add<TopLine>().Leads = true;
    }

    protected override void OnStarted() => _gestureService.AddSwipeHandler(OnSwipe, worldOnly: false);

    protected override void OnDestroyed()
    {
        _gestureService.RemoveSwipeHandler(OnSwipe);
        _fadeTween?.Kill();
    }

    private void OnSwipe(Swipe swipe)
    {
        // Downward swipes return before Stop is called.
        if (!Alive || !swipe.IsUISwiped(Object) || swipe.Check(VerticalSwipeDirection.DOWN)) return;
        swipe.Stop();
        // Both directions must be stored before HideDelegate runs, because Hide reads them within
        // that call.
        _horizontalDirection = swipe.GetHorizontalSwipeDirection();
        _verticalDirection = swipe.GetVerticalSwipeDirection();
        HideDelegate?.Invoke();
    }

    /// <summary>A notification that was hidden only for a while returns to its start, out of sight, and waits to be shown again.</summary>
    private void OnFaded()
    {
        if (!Alive) return;
        if (_deleteOnComplete)
        {
            Destroy(Object);
            return;
        }
        Place.AnchoredPosition = Place.AnchoredPosition with { Y = PanelStartPosition };
        // Undoes the fade from Hide, since the same panel will be shown again.
        ContainerFadeTween.Create(Object).FadeOut(0, 1);
    }
}
