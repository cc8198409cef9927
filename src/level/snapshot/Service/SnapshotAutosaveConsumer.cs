namespace Noxel.Snapshot.Service;

/// <summary>Sends what waits to be saved, also while the game is paused. Without a network it tries again.</summary>
public sealed class SnapshotAutosaveConsumer : SceneComponent, IWorldServiceInitiable
{
    private const float CHECK_TIMEOUT = 10;
    private const int SHOW_NOTIFICATION_TIMEOUT = 7;
    private const string NOT_REACHABLE = "#notification_autosaveNetworkNotReachable";

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<SnapshotAutosaveConsumer>();

    private readonly Listening _listening = new();
    [Inject] private SnapshotAutosaveRepository _autosaveRepository = null!;
    [Inject] private SnapshotNetService _snapshotNetService = null!;
    [Inject] private OverlayManager _overlayManager = null!;
    [Inject] private NotificationService _notificationService = null!;
    [Inject] private SessionService _sessionService = null!;
    private float _untilCheck;
    private bool _running, _sending, _offline;

    public void Init()
    {
        _listening.To<SessionStartEvent>(_sessionService, SessionStartEvent.STARTED, _ => (_running, _untilCheck) = (true, CHECK_TIMEOUT));
        _listening.To<SessionFinishedEvent>(_sessionService, SessionFinishedEvent.FINISHED, OnSessionFinished);
    }

    protected override void OnUpdate()
    {
        if (!_running || _sending || (_untilCheck -= Clock.RealDelta) > 0) return;
        _untilCheck = CHECK_TIMEOUT;
        if (_autosaveRepository.Get() is { } waiting) Send(waiting);
    }

    protected override void OnDestroyed() => _listening.End();

    private void OnSessionFinished(SessionFinishedEvent evt)
    {
        _running = false;
        // Whoever leaves in a moment that can't be saved goes on from the last one that could.
        if (evt.FinishReason == FinishReason.EXIT && _autosaveRepository.Get() is { } waiting) Send(waiting);
        TryHideThrobber();
    }

    private void Send(GameSnapshot waiting)
    {
        _sending = true;
        _snapshotNetService.Save(waiting).Then(
            saved =>
            {
                if (!saved) _logger.Error("Save gameSnapshot error");
                FinishSavingSnapshot(waiting);
            },
            error =>
            {
                if (error is NetworkAccessException) WaitForNetwork();
                else
                {
                    _logger.Error("Save gameSnapshot error", error);
                    FinishSavingSnapshot(waiting);
                }
            });
    }

    /// <summary>The player hears of it once.</summary>
    private void WaitForNetwork()
    {
        TryHideThrobber();
        if (!_offline) _notificationService.ShowAlertNotification(AlertNotification.Create(NOT_REACHABLE).Timeout(SHOW_NOTIFICATION_TIMEOUT).Get());
        (_offline, _sending) = (true, false);
    }

    private void FinishSavingSnapshot(GameSnapshot sent)
    {
        (_offline, _sending) = (false, false);
        // A newer one may have come meanwhile.
        if (_autosaveRepository.Get() is { } waiting && waiting != sent) return;
        _autosaveRepository.Delete();
        TryHideThrobber();
    }

    private void TryHideThrobber()
    {
        if (_overlayManager.IsThrobberShown()) _overlayManager.HideThrobber();
    }
}
