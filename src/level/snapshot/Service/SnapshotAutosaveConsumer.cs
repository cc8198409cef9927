namespace Noxel.Snapshot.Service;

/// <summary>Sends a game that waits to be saved at once, even in a pause. If that fails, it tries again.</summary>
public sealed class SnapshotAutosaveConsumer : SceneComponent, IWorldServiceInitiable
{
    private const float SecondsBetweenTries = 10;
    private const int ShowNotificationTimeout = 7;
    private const string ThrobberText = "#pnlThrobber_lblAutosave";
    private const string NotReachable = "#notification_autosaveNetworkNotReachable";
    private const string Failed = "#notification_autosaveFailed";

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<SnapshotAutosaveConsumer>();

    private readonly Listening _listening = new();
    [Inject] private SnapshotAutosaveRepository _autosaveRepository = null!;
    [Inject] private SnapshotNetService _snapshotNetService = null!;
    [Inject] private OverlayManager _overlayManager = null!;
    [Inject] private NotificationService _notificationService = null!;
    [Inject] private SessionService _sessionService = null!;
    private float _untilNextTry;
    private bool _running, _sending;

    /// <summary>The last try failed, and the player has been told.</summary>
    private bool _told;

    public void Init()
    {
        _listening.To<SessionStartEvent>(_sessionService, SessionStartEvent.STARTED, _ => (_running, _untilNextTry) = (true, 0));
        _listening.To<SessionFinishedEvent>(_sessionService, SessionFinishedEvent.FINISHED, OnSessionFinished);
    }

    protected override void OnUpdate()
    {
        _untilNextTry -= Clock.RealDelta;
        if (_running && !_sending && _untilNextTry <= 0 && _autosaveRepository.Get() is { } waiting) Send(waiting);
    }

    protected override void OnDestroyed() => _listening.End();

    private void OnSessionFinished(SessionFinishedEvent evt)
    {
        _running = false;
        // A player who leaves at a moment that can't be saved resumes at the last one that could.
        if (evt.FinishReason == FinishReason.EXIT && _autosaveRepository.Get() is { } waiting) Send(waiting);
        TryHideThrobber();
    }

    private void Send(GameSnapshot waiting)
    {
        _sending = true;
        // The throbber appears only when saving takes a while.
        if (!_told) _overlayManager.ShowThrobber(ThrobberText);
        _snapshotNetService.Save(waiting).Done(
            saved =>
            {
                if (saved) OnSaved(waiting);
                else OnFailed(new InvalidOperationException("The server refused it"));
            },
            OnFailed);
    }

    private void OnSaved(GameSnapshot sent)
    {
        (_sending, _told) = (false, false);
        // A newer game may wait to be saved by now.
        if (_autosaveRepository.Get() is { } waiting && waiting != sent) return;
        _autosaveRepository.Delete();
        TryHideThrobber();
    }

    private void OnFailed(Exception failure)
    {
        (_sending, _untilNextTry) = (false, SecondsBetweenTries);
        TryHideThrobber();
        if (_told) return;
        _told = true;
        var offline = failure is NetworkAccessException;
        if (!offline) _logger.Error("Save gameSnapshot error", failure);
        _notificationService.ShowAlertNotification(AlertNotification.Create(offline ? NotReachable : Failed).Timeout(ShowNotificationTimeout).Get());
    }

    private void TryHideThrobber()
    {
        if (_overlayManager.IsThrobberShown()) _overlayManager.HideThrobber();
    }
}
