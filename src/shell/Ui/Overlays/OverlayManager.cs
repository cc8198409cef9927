using System.Runtime.CompilerServices;

namespace Noxel.Core.UI.Overlay.Service;

/// <summary>Owns what lies above every screen: the lock of the input, the throbber and the preloader.</summary>
public sealed class OverlayManager : SceneComponent
{
    private const string PreloaderTemplate = "Embeded/Preloader/pfPreloader";

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<OverlayManager>();

    [Inject] private UIService _uiService = null!;
    private int _lockCount;
    private string _lockMessage = "";
    private string _lockCaller = "";
    private PreloaderOverlay? _preloaderOverlay;
    private LockOverlay? _lockOverlay;
    private ThrobberOverlay? _throbberOverlay;

    /// <summary>Created when it is first needed, and again after it was removed.</summary>
    public PreloaderOverlay PreloaderOverlay
    {
        get
        {
            if (_preloaderOverlay.OrNull() is { } existing) return existing;
            var template = Assets.Get<Template>(PreloaderTemplate) ?? throw new InvalidOperationException("The preloader has no template");
            return _preloaderOverlay = template.Create(Transform).Get<PreloaderOverlay>()!;
        }
    }

    /// <summary>Blocks all input until the screen is unlocked as often as it was locked. After a second the message appears.</summary>
    public void LockScreen(string message, [CallerMemberName] string memberName = "")
    {
        _logger.Trace($"Lock screen from {memberName}, lockCount {_lockCount}");
        (_lockMessage, _lockCaller) = (message, memberName);
        _lockCount++;
        if (_lockOverlay == null) return;
        if (_lockCount == 1) _lockOverlay.Show(message, memberName);
        else (_lockOverlay.Message, _lockOverlay.LastCallerName) = (message, memberName);
    }

    public void UnlockScreen([CallerMemberName] string memberName = "")
    {
        _logger.Trace(LogRecord.Create($"Lock screen from {memberName}, lockCount={_lockCount}").Tag("LockScreen", "true"));
        if (_lockCount == 0)
        {
            _logger.Warn(LogRecord.Create("Screen not locked, but try unlock from " + memberName).Tag("LockScreen", "true"));
            return;
        }
        if (--_lockCount == 0) _lockOverlay?.Hide();
    }

    /// <summary>Releases a lock while a dialog needs input. The caller must call the returned action when the dialog closes, to lock again.</summary>
    public Action UnlockForDialog([CallerMemberName] string memberName = "")
    {
        if (!HasLock()) return () => { };
        var message = _lockMessage;
        UnlockScreen(memberName);
        return () => LockScreen(message, memberName);
    }

    public bool HasLock() => _lockCount > 0;

    public void ShowThrobber(string message)
    {
        if (_throbberOverlay == null) _logger.Warn("ThrobberOverlay is null");
        else _throbberOverlay.Show(message);
    }

    public void HideThrobber()
    {
        if (_throbberOverlay == null) _logger.Warn("ThrobberOverlay is null");
        else _throbberOverlay.Hide();
    }

    public bool IsThrobberShown() => _throbberOverlay is { Shown: true };

    public void ShowStartPreloader() => ShowPreloader(PreloaderType.START_GAME);

    public void ShowLocationPreloader() => ShowPreloader(PreloaderType.LOAD_LOCATION);

    public void ShowPreloader(PreloaderType preloaderType) => PreloaderOverlay.Show(preloaderType);

    /// <summary>Hides the preloader at once, without filling the bar.</summary>
    public void HidePreloader() => _preloaderOverlay.OrNull()?.Hide();

    /// <summary>Fills the bar and takes the preloader away.</summary>
    public void HideLoadingOverlay(bool removePreloaderAfterComplete) =>
        _preloaderOverlay.OrNull()?.Complete(removePreloaderAfterComplete);

    protected override void OnCreated()
    {
        this.Inject();
        _preloaderOverlay = Scenes.FindFirst<PreloaderOverlay>();
    }

    protected override void OnStarted()
    {
        Create<LockOverlay>(overlay =>
        {
            _lockOverlay = overlay;
            if (HasLock()) overlay.Show(_lockMessage, _lockCaller);
        });
        Create<ThrobberOverlay>(overlay => _throbberOverlay = overlay);
    }

    private void Create<T>(Action<T> onLoaded) where T : SceneComponent => _uiService.Create<T>(UiModel.Create<T>().Container(this)).Done(overlay =>
    {
        ((RectTransform)overlay.Transform).Stretch();
        overlay.Object.Active = false;
        onLoaded(overlay);
    });
}
