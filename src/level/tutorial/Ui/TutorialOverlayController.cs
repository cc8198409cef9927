namespace Noxel.Tutorial;

/// <summary>
/// Lies over the game's interface and takes all touches. Taps on a target reach it, taps beside it reach the house while
/// there is any target.
/// </summary>
[UIController("UI/Tutorial/pfTutorialOverlayNew@embeded")]
public sealed class TutorialOverlayController : SceneComponent, IInitializePotentialDrag, IDrag
{
    public const string OVERLAY_NAME = "OverlayContainer";
    private const int Priority = -1000;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<TutorialOverlayController>();

    [Inject] private IGestureService _gestureService = null!;

    /// <summary>What the player may tap.</summary>
    public SceneObject[]? Targets { get; set; }

    /// <summary>What the player may drag.</summary>
    public SceneObject[]? ScrollTargets { get; set; }

    private bool HasTargets => Targets is { Length: > 0 } || ScrollTargets is { Length: > 0 };

    /// <summary>Whether a key may press the control.</summary>
    public bool Lets(SceneObject control) => !Object.ActiveInScene || IsInAny(control, Targets);

    /// <summary>A drag over a list that may be scrolled goes to the list.</summary>
    public void OnInitializePotentialDrag(PointerEvent e)
    {
        if (ScrollTargets?.Any(target => !target.Alive) == true) _logger.Warn("Scroll target already destroyed");
        if (UiInput.HitsAt(e.Position).Find(hit => IsInAny(hit.Object, ScrollTargets)).Object is { } under) e.DragTarget = UiInput.HandlerOf<IDrag>(under);
    }

    /// <summary>Swallows all drags that don't go to a list.</summary>
    public void OnDrag(PointerEvent e)
    {
    }

    protected override void OnDestroyed()
    {
        if (GestureHost.Capture == Capture) GestureHost.Capture = null;
        _gestureService.RemoveAnyTouchHandler(OnAnyTouch);
        _gestureService.RemoveTapHandler(OnTap);
    }

    [UICreated]
    private void Init()
    {
        Object.Name = OVERLAY_NAME;
        GestureHost.Capture = Capture;
        _gestureService.AddAnyTouchHandler(OnAnyTouch, worldOnly: false, Priority);
        _gestureService.AddTapHandler(OnTap, worldOnly: false, Priority);
    }

    private static bool IsInAny(SceneObject obj, SceneObject[]? parents)
    {
        if (parents == null) return false;
        for (var at = obj; at is not null; at = at.Parent)
            if (parents.Contains(at))
                return true;
        return false;
    }

    /// <summary>Does what a tap on the control would do. Gestures get the object's own place.</summary>
    private static bool InvokeUiTap(SceneObject target)
    {
        var place = new System.Numerics.Vector2(target.Transform.Position.X, target.Transform.Position.Z);
        if (target.InChildren<TabElement>() is { } tab) tab.TabClick();
        else if (target.InChildren<ToggleButton>() is { Interactable: true } toggle) toggle.OnPointerClick(null);
        else if (target.Get<InputField>() is { Interactable: true } field) field.Select();
        else if (target.InChildren<UIClickComponent>() is { } click) click.OnClick.Raise();
        else if (target.InChildren<UIAnyTouchComponent>() is { } touch)
        {
            touch.OnTouch.Raise(new AnyTouch(place, isGestureBegin: true));
            touch.OnTouch.Raise(new AnyTouch(place, isGestureBegin: false));
        }
        else if (target.InChildren<UITapComponent>() is { } tap) tap.OnTouch.Raise(new Tap(place));
        else if (target.InChildren<Button>() is { Interactable: true } button) button.OnClick.Raise();
        else return false;
        return true;
    }

    private bool? Capture(SceneObject under) => Object.ActiveInScene && HasTargets ? false : null;

    private void OnAnyTouch(AnyTouch touch)
    {
        if (Object.ActiveInScene) touch.Stop();
    }

    private void OnTap(Tap tap)
    {
        if (!Object.ActiveInScene) return;
        tap.Stop();
        var hits = tap.GetUIRaycasts(tap.Position);
        // Something else lies above the overlay.
        if (hits.Count == 0 || hits[0].Object != Object) return;
        var meansWorld = false;
        foreach (var target in (Targets ?? []).Where(target => target.Alive)) meansWorld |= !TapInterface(tap, target, hits);
        if (meansWorld) InvokeTap(tap);
    }

    /// <returns>False when the tap was not meant for the interface.</returns>
    private static bool TapInterface(Tap tap, SceneObject target, List<UiHit> hits)
    {
        if (tap.IsUITapped(target))
        {
            InvokeUiTap(target);
            return true;
        }
        return !tap.IsTapped(target) && hits.Exists(hit => IsInAny(hit.Object, [target]) && InvokeUiTap(hit.Object));
    }

    /// <summary>Passes the tap on to all other handlers, as if the overlay weren't there.</summary>
    private void InvokeTap(Tap tap)
    {
        if (_gestureService is not TouchkitGestureService kit) return;
        tap.RemoveRaycast(Object);
        foreach (var handler in kit.TapHandlers.Where(handler => !ReferenceEquals(handler.Target, this))) handler(tap);
    }
}
