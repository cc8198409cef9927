/*
 * Loads a dialog's view and its fog side by side, then shows, mutes, sorts and closes them. Load
 * must come first, as it sets the type and the callbacks that the other methods use. The view goes
 * from OnDialogLoaded through PlaceView to the load callback, in which the dialog manager calls
 * Show; a view without AutoShow is parked until Ready. Hide sets Hiding, so that a view or fog
 * that arrives later is dropped, and then picks one of four ways to close.
 */
using System.Collections;
using System.Reflection;

namespace ZelkUI.Dialog.Ui;

/// <summary>Runs one dialog, from loading its view and fog to the end of their closing animations. Each step is reported once.</summary>
public sealed class DialogController : SceneComponent
{
    public const string EMBEDED_DEFAULT_FOG = "EmbededBackground/pfEmbededDialogBack@embeded";
    public const string EMBEDED_SHADOW_FOG = "EmbededBackground/pfEmbededDialogShadow@embeded";

    private const float LongestOpeningSeconds = 3;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<DialogController>();
    private static readonly Vector2 _parkingPlace = new(10000, 0);

    [Inject] private ResourceService _resourceService = null!;
    [Inject] private UIService _uiService = null!;
    [Inject] private ScreenStructureManager _screenStructureManager = null!;

    private Action<DialogController>? _onDialogLoadComplete;
    private Action<DialogController>? _onFogLoadComplete;
    private bool _muted;
    /// <summary>
    /// Set when Show is called while muted, so that UnMute can play the opening that was held back.
    /// </summary>
    private bool _needShow;

    /// <summary>If false, the view waits outside the screen until <see cref="Ready"/> is called.</summary>
    public bool AutoShow { get; private set; }
    public bool Loaded { get; private set; }
    public bool Hiding { get; private set; }
    public Type DialogType { get; private set; } = null!;
    public UIDialog? Dialog { get; private set; }
    public UIFog? Fog { get; private set; }

    /// <param name="onError">Gets true if <paramref name="onDialogLoadComplete"/> has not been called. It won't be called any more.</param>
    public void Load(Type dialogControllerType, Action<DialogController> onDialogLoadComplete, Action<DialogController> onFogLoadComplete,
        Action<DialogController, bool> onError, object?[] initParams)
    {
        (DialogType, _onDialogLoadComplete, _onFogLoadComplete) = (dialogControllerType, onDialogLoadComplete, onFogLoadComplete);
        var look = dialogControllerType.GetCustomAttribute<UIDialogAttribute>();
        AutoShow = look?.AutoShow ?? true;

        var fog = dialogControllerType.GetCustomAttribute<UIDialogFogAttribute>();
        var fogLoad = _resourceService.LoadPrefab(FogName(fog));
        // A fog that can't be loaded only counts as complete; the dialog then opens without one.
        fogLoad.Catch(_ => CompleteFogLoad()).Done();
        fogLoad.Done(prefab => OnFogLoaded(prefab, fog?.Controller));

        // Inside a promise, so that a class without a template is handled like any other error, which also frees the input.
        Promise.Resolved().Then(() => _uiService.Create(UiModel.Create(dialogControllerType, initParams)))
            .Then(controller => OnDialogLoaded(controller.Object, look))
            .Catch(error => Fail(error, onError))
            .Done();
    }

    public void Show()
    {
        if (Dialog == null) return;
        _needShow = _muted;
        if (_muted) return;
        ((RectTransform)Dialog.Transform).AnchoredPosition = Vector2.Zero;
        Dialog.PlayOpenAnimation();
    }

    public void Ready()
    {
        // Before the view is loaded this only sets AutoShow, and PlaceView reports the load later;
        // a parked view is reported here.
        if (AutoShow) return;
        AutoShow = true;
        if (Loaded) CompleteDialogLoad();
    }

    public void Hide(Action<DialogController> onHidden)
    {
        if (Hiding) _logger.Warn("Dialog already hiding " + DialogType.Name);
        Hiding = true;
        // A missing or parked view has never been seen. A muted one is invisible, so it goes
        // without an animation, and one that is still opening is closed after its opening has
        // ended.
        if (Dialog == null || !AutoShow) Abandon(onHidden);
        else if (_muted) Remove(onHidden);
        else if (Dialog.IsDialogOpened()) Close(onHidden);
        else Run(CloseWhenOpened(onHidden));
    }

    public void SetOrder(int dialogIndex, int fogIndex)
    {
        // Whichever of the two isn't there yet is skipped; the manager sorts again when it has
        // loaded.
        if (Dialog != null) Dialog.Object.RequireComponent<Canvas>().SortingOrder = dialogIndex;
        if (Fog != null) Fog.Object.RequireComponent<Canvas>().SortingOrder = fogIndex;
    }

    public void Mute() => SetMuted(true);

    public void UnMute()
    {
        // _muted must be cleared first, or Show would only set _needShow again.
        SetMuted(false);
        if (_needShow && !Hiding) Show();
    }

    public bool IsLoaded() => Dialog != null && AutoShow;

    public bool IsDialogObject(SceneObject view) => Dialog != null && Dialog.Object == view;

    protected override void OnCreated() => this.Inject();

    /// <summary>
    /// The template of the fog's controller wins if its name isn't empty, then comes the template
    /// in the attribute, then the default.
    /// </summary>
    private static string FogName(UIDialogFogAttribute? fog) =>
        fog?.Controller?.GetCustomAttribute<UIControllerAttribute>()?.Prefab is { Length: > 0 } ofController
            ? ofController
            : fog?.Prefab ?? EMBEDED_DEFAULT_FOG;

    private void SetMuted(bool muted)
    {
        if (Hiding || _muted == muted) return;
        // Kept even while nothing is loaded, since PlaceView and PlaceFog apply it to what arrives
        // later.
        _muted = muted;
        if (Dialog != null) Dialog.Muted = muted;
        if (Fog != null) Fog.Muted = muted;
    }

    private void OnFogLoaded(Template prefab, Type? fogController)
    {
        SceneObject? fog = null;
        try
        {
            if (this.IsDestroyed() || Hiding) return;
            fog = prefab.Create();
            PlaceFog(fog, fogController);
        }
        catch
        {
            DestroyNow(fog);
            throw;
        }
        finally
        {
            // Also runs after the early return and after an error, so that the manager can release
            // its input lock for the fog.
            CompleteFogLoad();
        }
    }

    private void PlaceFog(SceneObject fog, Type? controller)
    {
        fog.Active = true;
        fog.GetOrCreateComponent<Canvas>();
        _screenStructureManager.AttachToFullScreen(fog, ScreenStructureManager.DEFAULT_DEPTH);
        if (controller != null) _uiService.AttachController(controller, fog);
        else _uiService.InitUI(fog);
        Fog = fog.Add<UIFog>();
        Fog.PlayOpenAnimation();
        Fog.Muted = _muted;
    }

    private void OnDialogLoaded(SceneObject view, UIDialogAttribute? look)
    {
        if (this.IsDestroyed() || Hiding)
        {
            CompleteDialogLoad();
            DestroyNow(view);
            return;
        }
        try
        {
            PlaceView(view, look);
        }
        catch
        {
            // The load callback runs inside PlaceView, so an error in it ends up here too. Fail
            // then passes false to onError, because the callback was cleared before it was called.
            DestroyNow(view);
            throw;
        }
    }

    private void PlaceView(SceneObject view, UIDialogAttribute? look)
    {
        Loaded = true;
        view.Active = true;
        view.Transform.SetParent(Transform, false);
        view.GetOrCreateComponent<Canvas>();
        Dialog = view.Add<UIDialog>();
        Dialog.Init(look?.OpenState, look?.CloseState);
        Dialog.Muted = _muted;
        if (AutoShow) CompleteDialogLoad();
        else ((RectTransform)view.Transform).AnchoredPosition = _parkingPlace;
    }

    private IPromise Fail(Exception error, Action<DialogController, bool> onError)
    {
        // The screen has been destroyed, and with it everything that waited for the dialog.
        if (this.IsDestroyed()) return Promise.Resolved();
        // Makes OnFogLoaded drop a fog that is still on its way.
        Hiding = true;
        CloseFog(immediately: true);
        var loading = _onDialogLoadComplete != null;
        _onDialogLoadComplete = null;
        onError(this, loading);
        return Promise.Rejected(new DialogOpenException($"Can't open dialog of type {DialogType.Name}", error));
    }

    private void CompleteDialogLoad()
    {
        var handler = _onDialogLoadComplete;
        // Cleared before the call, so that a handler that leads back here isn't called twice.
        _onDialogLoadComplete = null;
        handler?.Invoke(this);
    }

    private void CompleteFogLoad()
    {
        var handler = _onFogLoadComplete;
        _onFogLoadComplete = null;
        handler?.Invoke(this);
    }

    /// <summary>Closes a dialog that the player has never seen. Its opening is still reported, so that each closing is preceded by one.</summary>
    private void Abandon(Action<DialogController> onHidden)
    {
        // Destroyed at once, so that Show, which the manager calls on the load report below, finds
        // no dialog and plays nothing.
        if (Dialog != null) DestroyNow(Dialog.Object);
        // The manager reports no opening for a dialog whose AutoShow is false.
        AutoShow = true;
        CloseFog(immediately: false);
        // Must come before onHidden, which takes the dialog out of the stack; the manager reports
        // an opening only for dialogs in it.
        CompleteDialogLoad();
        onHidden(this);
    }

    private void Remove(Action<DialogController> onHidden)
    {
        CloseFog(immediately: true);
        Destroy(Dialog!.Object);
        onHidden(this);
    }

    private void Close(Action<DialogController> onHidden)
    {
        CloseFog(immediately: false);
        var view = Dialog!.Object;
        Dialog.PlayCloseAnimation(() =>
        {
            onHidden(this);
            Destroy(view);
        });
    }

    private IEnumerator CloseWhenOpened(Action<DialogController> onHidden)
    {
        // A wait that starts at 10 s ends at about 13 s at the latest, and the dialog is then
        // closed even if its opening never finished.
        var latest = Clock.RealTime + LongestOpeningSeconds;
        while (Dialog != null && !Dialog.IsDialogOpened() && Clock.RealTime < latest) yield return null;
        if (Dialog == null)
        {
            Abandon(onHidden);
            yield break;
        }
        if (!Dialog.IsDialogOpened()) _logger.Warn($"Dialog never came to the end of its opening {DialogType.Name}");
        Close(onHidden);
    }

    private void CloseFog(bool immediately)
    {
        if (Fog == null)
        {
            // If the fog is still loading, its load is reported now; as Hiding is already set, a
            // late fog isn't created.
            CompleteFogLoad();
            return;
        }
        var fog = Fog.Object;
        if (immediately) DestroyNow(fog);
        else Fog.PlayCloseAnimation(() => Destroy(fog));
    }
}
