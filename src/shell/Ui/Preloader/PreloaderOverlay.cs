/*
 * Drives the loading screen from Show to its disappearance. Show creates the checkers for the kind
 * of load and starts FillProgress, which each frame turns their weighted progress into the bar's
 * target and picks the message. Complete stops that and sends the bar to 100; OnUpdate then waits
 * for the bar and the camera before it switches the object off or destroys it. Hide skips the
 * filling and closes at once.
 */
using System.Collections;

namespace Noxel.Core.UI.Overlay;

/// <summary>The loading screen: a picture with a bar, the current step and tips, shown while the game or a level loads.</summary>
public sealed class PreloaderOverlay : SceneComponent
{
    private const float SlowFillSpeed = 0.1f;
    private const float FastFillSpeed = 1;
    private const float MinNotLoadedProgress = 5;
    /// <summary>
    /// Stays below 100 so that the bar can't complete, and OnUpdate can't close the screen, before
    /// Complete is called, whatever the checkers report.
    /// </summary>
    private const float MaxNotLoadedProgress = 95;

    /// <summary>When a step of the start takes longer, the message says that the server doesn't answer.</summary>
    private const float PatienceSeconds = 6;

    [Inject] private UIService _uiService = null!;
    [Inject] private L10nService _l10nService = null!;
    [Inject] private WatchdogService _watchdogService = null!;
    private UILabel _loadLabel = null!;
    private UILabel _tipsText = null!;
    private IProgressBar _progressBar = null!;
    private Routine? _fillProgressRoutine;
    private List<BaseLoadChecker> _loaders = [];
    private bool _removeAfterComplete;
    private bool _destroyNextFrame;

    /// <summary>While it is loading already, a second call does nothing.</summary>
    public void Show(PreloaderType preloaderType)
    {
        if (_fillProgressRoutine is { Running: true }) return;
        // OnUpdate leaves this true after a completion. Without the reset, the next full bar would
        // vanish without its one visible frame.
        _destroyNextFrame = false;
        // New checkers make the forecasts count from this showing. StopFilling destroys them
        // again.
        _loaders = [.. Checkers(preloaderType).Select(type => (BaseLoadChecker)AppContext.Inject(Object.Add(type)))];
        Object.Active = true;
        _tipsText.Object.Active = true;
        // A SimpleProgressBar drops its visible value at once when it gets 0, so a bar left full
        // by an earlier load no longer counts as completed.
        _progressBar.Progress = 0;
        _progressBar.Speed = SlowFillSpeed;
        _fillProgressRoutine = Run(FillProgress());
    }

    /// <summary>Fills the bar quickly; then the preloader disappears.</summary>
    public void Complete(bool removeAfterComplete)
    {
        StopFilling();
        _progressBar.Speed = FastFillSpeed;
        _progressBar.Progress = 100;
        // A request for removal sticks: a later call with false doesn't cancel it. OnUpdate clears
        // it when the screen closes.
        _removeAfterComplete |= removeAfterComplete;
    }

    public void Hide()
    {
        StopFilling();
        Object.Active = false;
    }

    protected override void OnCreated()
    {
        this.Inject();
        _progressBar = Object.Get<IProgressBar>()!;
        _uiService.Create(UiModel.Create<TipsPanel>().Container(_tipsText.Object)).Done();
    }

    protected override void OnEnabled() => Camera.Covered = true;

    protected override void OnDisabled() => Camera.Covered = false;

    protected override void OnUpdate()
    {
        // A full bar alone isn't enough: the screen stays until the camera is ready too.
        if (!_progressBar.Completed || !Camera.Ready) return;
        if (!_destroyNextFrame)
        {
            // The full bar is seen for one frame.
            _destroyNextFrame = true;
            return;
        }
        if (_removeAfterComplete) Destroy(Object);
        else Object.Active = false;
        _removeAfterComplete = false;
    }

    private static Type[] Checkers(PreloaderType type) => type switch
    {
        PreloaderType.START_GAME => [typeof(DescriptorLoadChecker), typeof(AuthLoadChecker), typeof(UserLoadChecker)],
        PreloaderType.LOAD_LOCATION => [typeof(LocationLoadedChecker)],
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, null),
    };

    private IEnumerator FillProgress()
    {
        // Dividing by the sum of the weights keeps the result between 0 and 100 even when they
        // don't add up to 1, as with 0.7 at the start of the game.
        var total = _loaders.Sum(loader => loader.Weight);
        var (stage, stageBegan) = (0, 0f);
        while (true)
        {
            var progress = _loaders.Sum(loader => loader.Weight * loader.CurrentProgress) / total;
            _progressBar.Progress = Math.Clamp(progress, MinNotLoadedProgress, MaxNotLoadedProgress);
            // The first unfinished checker in the list gives the message. When none is left the
            // loop ends, and the bar waits at 95 for Complete.
            if (_loaders.Find(loader => loader.CurrentProgress < 100) is not { } waiting) break;
            // The patience starts anew with each stage: one first seen at second 20 counts as
            // silent after second 26. Stage 0 is excluded below, so the initial time of 0 is never
            // used.
            if (_watchdogService.LastStage != stage) (stage, stageBegan) = (_watchdogService.LastStage, Clock.RealTime);
            var serverIsSilent = stage is > 0 and < (int)WatchdogStage.USER_INFO_LOADED && Clock.RealTime - stageBegan > PatienceSeconds;
            _loadLabel.StyledText = serverIsSilent ? _l10nService.Message("#pnlPreloader_lblSilentServer") : waiting.Message;
            yield return null;
        }
        StopFilling();
    }

    /// <summary>
    /// Can be called repeatedly: the routine may be null or finished, and the emptied list leaves
    /// nothing to destroy twice.
    /// </summary>
    private void StopFilling()
    {
        _fillProgressRoutine?.Stop();
        _loaders.ForEach(Destroy);
        _loaders.Clear();
    }
}
