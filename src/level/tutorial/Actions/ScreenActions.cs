/*
 * Puts the tutorial's own views on the screen (an arrow, a message, an animation) and narrows
 * clicks by an overlay. Configure reads the descriptor and queues what must be there first;
 * Execute is meant to run once IsReady has seen it all. Views are created asynchronously and go
 * through Take, which moves them to the tutorial's container or destroys them if the step has
 * ended meanwhile. At the end Destroy sets Destroyed and then calls DoDestroy, which fades the
 * view out. The overlay action creates no view: it sets targets on the overlay held by
 * TutorialUIManager and clears them afterwards.
 */
namespace Noxel.Tutorial;

/// <summary>Shows something above the game's interface until the step ends.</summary>
public abstract class TutorialScreenAction : TutorialStepAction
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<TutorialScreenAction>();

    private const float FadeTime = 0.3f;

    private SceneObject? _shown;

    public override bool Teaches => true;

    [Inject] protected UIService UiService { get; private set; } = null!;
    [Inject] protected TutorialUIManager TutorialUIManager { get; private set; } = null!;

    protected override void DoDestroy()
    {
        // The view is destroyed by the callback given to the tween, not here. An arrow whose
        // target was missing is already destroyed while _shown still refers to it, so the
        // reference goes through OrNull first.
        if (_shown.OrNull() is { } shown) ContainerFadeTween.Create(shown, () => EngineObject.Destroy(shown)).FadeIn(FadeTime, 0);
        // Cleared at once, so that a second call starts no second fade. That happens when a
        // message panel ends by itself and the step calls Destroy later.
        _shown = null;
    }

    /// <summary>Puts the view on the tutorial's layer. If the step is over or the layer is missing, the view is destroyed, and null is returned.</summary>
    protected SceneObject? Take(SceneObject? view, string name)
    {
        if (view == null) return null;
        if (!Destroyed && TutorialUIManager.TutorialContainer is { } container)
        {
            view.Transform.SetParent(container.Transform, false);
            view.Name = name;
            return _shown = view;
        }
        // A view that arrives after the end of the step is normal and is dropped silently; a
        // missing container during the step is an error.
        if (!Destroyed) _logger.Error("Tutorial container is null.");
        EngineObject.Destroy(view);
        return null;
    }
}

/// <summary>Shows an arrow that points at a control.</summary>
public sealed class TutorialUIArrowAction : TutorialScreenAction
{
    private const string ArrowPrefab = "UI/Tutorial/pfTutorialArrow@embeded";

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<TutorialUIArrowAction>();

    private string _targetId = "";
    private TutorialArrowDirection _direction;

    public override void Configure(TutorialActionDescriptor descriptor)
    {
        (_targetId, _direction) = (descriptor.Require("target"), TutorialArrowDirectionExtension.ValueOf(descriptor.Require("direction")));
        // The control must have been active once before the step may start, so the arrow isn't
        // requested for a control that has yet to appear.
        WaitForUI(_targetId, includeNotActive: false);
    }

    public override void Execute() => UiService.CreateWithoutController(ArrowPrefab).Done(OnArrowCreated);

    public override string ToString() => $"TutoriaUiArrowAction(target={_targetId}, direction={_direction})";

    private void OnArrowCreated(SceneObject? view)
    {
        if (Take(view, "TutorialUiArrow") is not { } arrow) return;
        // Here an inactive control counts too, unlike in Configure: it may have been hidden while
        // the arrow was loading, and the arrow can still be attached.
        if (ScreenUiContainer?.GetChildByPath(_targetId, includeNotActive: true) is { } target) arrow.Add<TutorialUIArrow>().AttachTo(target, _direction);
        else
        {
            _logger.Error($"Target='{_targetId}' not found in canvas='{ScreenUiContainer?.Name}'");
            EngineObject.Destroy(arrow);
        }
    }
}

/// <summary>
/// Shows a text panel. If the descriptor has whereShown and the monster service reports Shown when
/// Execute runs, that text replaces the message, and the panel goes as soon as Shown turns false,
/// even if the step still lasts.
/// </summary>
public sealed class TutorialUIMessageAction : TutorialScreenAction
{
    [Inject] private SessionRepository _sessionRepo = null!;
    [Inject] private TutorialMonsterService _tutorialMonsterService = null!;
    private string? _targetId, _whereShown;
    private string _message = "";

    public override void Configure(TutorialActionDescriptor descriptor)
    {
        var message = descriptor.Require("message");
        // The text for a single life is optional: without onOneLife the usual message stays, which
        // is why message is required in both cases.
        if (_sessionRepo.Require().HasOption(LevelOption.ONE_LIFE)) message = descriptor.GetValue("onOneLife") ?? message;
        (_targetId, _message, _whereShown) = (descriptor.GetValue("target"), message, descriptor.GetValue("whereShown"));
        // The target only delays the message until the control exists, active or not; the panel
        // isn't attached to it.
        if (!string.IsNullOrEmpty(_targetId)) WaitForUI(_targetId, includeNotActive: true);
        WaitInit(() => TutorialUIManager.TutorialContainer != null);
    }

    public override void Execute()
    {
        // Read once, before the panel is created, so the text and the rule for ending the panel
        // agree even if Shown changes during loading.
        var shown = _whereShown != null && _tutorialMonsterService.Shown;
        if (shown) _message = _whereShown!;
        UiService.Create<TutorialUIMessagePanel>(UiModel.Create<TutorialUIMessagePanel>("#" + _message)).Done(panel =>
        {
            // DoDestroy is passed instead of Destroy, so the panel fades out while the action
            // itself doesn't count as destroyed.
            if (Take(panel.Object, "TutorialUiMessagePanel") != null && shown) panel.EndWhen(() => !_tutorialMonsterService.Shown, DoDestroy);
        });
    }

    public override string ToString() => $"TutorialUiMessageAction(target= {_targetId}  message= {_message})";
}

/// <summary>
/// Shows a prefab on the tutorial's layer. Nothing here starts an animation, so the prefab has to
/// play by itself.
/// </summary>
public sealed class TutorialPlayAnimationAction : TutorialScreenAction
{
    private string _prefabName = "";

    public override void Configure(TutorialActionDescriptor descriptor)
    {
        _prefabName = descriptor.Require("prefab");
        WaitInit(() => TutorialUIManager.TutorialContainer != null);
    }

    /// <summary>
    /// The descriptor names the prefab without the pack: "Hand" is loaded as "Hand@embeded", while
    /// the view on the layer is called "Hand".
    /// </summary>
    public override void Execute() => UiService.CreateWithoutController(_prefabName + BUNDLE_NAME).Done(view => Take(view, _prefabName));
}

/// <summary>Lets the player click only what the step is about.</summary>
public sealed class TutorialOverlayAction : TutorialStepAction
{
    /// <summary>
    /// With this word as target, _targetIds is null: Execute clears the overlay's targets and
    /// returns without showing the overlay.
    /// </summary>
    private const string NoTarget = "none";

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<TutorialOverlayAction>();

    [Inject] private TutorialUIManager _tutorialUIManager = null!;
    private string _targetsParam = "";
    private string[]? _targetIds, _scrollIds;
    private bool _needHide;

    public override void Configure(TutorialActionDescriptor descriptor)
    {
        _targetsParam = descriptor.Require("target");
        // Split doesn't trim: "a,b" gives the ids "a" and "b", but a blank after the comma would
        // become part of the second id.
        _targetIds = _targetsParam == NoTarget ? null : _targetsParam.Split(',');
        _scrollIds = descriptor.GetValue("scrollTarget")?.Split(',');
        // Without the flag the overlay goes with the step; needHide=false leaves it and its
        // targets in place for what follows.
        _needHide = descriptor.GetFlag("needHide") ?? true;
        foreach (var id in (_targetIds ?? []).Concat(_scrollIds ?? [])) WaitAnyObject(id);
        WaitInit(() => _tutorialUIManager is { TutorialContainer: not null, Overlay: not null });
    }

    public override void Execute()
    {
        if (_tutorialUIManager.Overlay is not { } overlay)
        {
            _logger.Error($"Overlay is null for targets='{_targetsParam}'");
            return;
        }
        overlay.Targets = FindGameObjects(_targetIds);
        if (_targetIds == null) return;
        overlay.ScrollTargets = FindGameObjects(_scrollIds);
        _tutorialUIManager.ShowOverlay();
    }

    public override string ToString() => $"TutorialUiOverlayAction(targets={_targetsParam})";

    protected override void DoDestroy()
    {
        if (!_needHide || _tutorialUIManager.Overlay is not { } overlay) return;
        overlay.Targets = null;
        _tutorialUIManager.HideOverlay();
    }

    /// <summary>The objects with these ids; null if one of them is missing.</summary>
    private SceneObject[]? FindGameObjects(string[]? ids)
    {
        if (ids == null) return null;
        var found = new SceneObject[ids.Length];
        for (var i = 0; i < ids.Length; i++)
        {
            if (GetAnyObject(ids[i], includeInactive: true) is { } target)
            {
                found[i] = target;
                continue;
            }
            _logger.Error($"Target='{ids[i]}' not found");
            return null;
        }
        return found;
    }
}
