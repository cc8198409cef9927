/*
 * Shows page adverts during play, at intervals set for the level. Events of the iteration and the
 * world keep the flags up to date, and OnUpdate compares the clock with the start time while the
 * flags allow it. When the time comes, ShowAd announces the advert, waits, pauses the game for it
 * and starts the interval anew. Init must run before the first iteration starts, because it finds
 * the settings and begins to listen.
 */
using System.Xml.Serialization;

namespace Noxel.Advert;

/// <summary>How often adverts come on one level. The cooldown is in seconds.</summary>
[XmlRoot("adLevel")]
public sealed class SessionAdDescriptor
{
    [XmlAttribute("id")] public LevelDifficulty Id { get; set; }
    [XmlAttribute("enabled")] public bool Enabled { get; set; }
    [XmlAttribute("cooldown")] public int Cooldown { get; set; }
}

/// <summary>Announces an advert after some time of play, and shows it a few seconds later.</summary>
public sealed class SessionAdService : SceneComponent, IWorldServiceInitiable
{
    private const int TimeBetweenNotificationAndAd = 5;
    /// <summary>
    /// Shorter than the wait above, so the notice times out about 2 seconds before the advert.
    /// </summary>
    private const int TimeShowAdNotification = 3;

    private readonly Listening _listening = new();
    [Inject] private IterationService _iterationService = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private DescriptorCollection<SessionAdDescriptor> _sessionAds = null!;
    [Inject] private SessionRepository _sessionRepo = null!;
    [Inject] private IoCProvider<AdPageService> _adPageService = null!;
    [Inject] private IoCProvider<TutorialService> _tutorialService = null!;
    [Inject] private NotificationService _notificationService = null!;
    [Inject] private TimerService _timerService = null!;
    [Inject] private PauseService _pauseService = null!;
    private SessionAdDescriptor _sessionAd = null!;
    private float _startTime;
    /// <summary>
    /// _adShown is set from the announcement until the advert has ended, which keeps OnUpdate from
    /// announcing a second one meanwhile.
    /// </summary>
    private bool _enabled, _iterationRuns, _pause, _adShown;

    public bool CanStartAdTimer() => _enabled && _iterationRuns && !_pause && !_adShown;

    public void StartTime() => _startTime = Clock.Time;

    public void Init()
    {
        _sessionAd = _sessionAds.Require(_sessionRepo.Require().Level.GetName());
        _listening.To<IterationEvent>(_iterationService, IterationEvent.STARTED, OnIterationStarted);
        _listening.To<IterationFinishedEvent>(_iterationService, IterationFinishedEvent.FINISHED, _ => _iterationRuns = false);
        _listening.To<WorldEvent>(_world.Require(), WorldEvent.PAUSED, _ => _pause = true);
        _listening.To<WorldEvent>(_world.Require(), WorldEvent.UNPAUSED, _ => _pause = false);
    }

    protected override void OnDestroyed() => _listening.End();

    protected override void OnUpdate()
    {
        // The notice is part of the cooldown: with a start at 100 and a cooldown of 60 it comes at
        // 155 and the advert at 160.
        if (!CanStartAdTimer() || Clock.Time < _startTime + _sessionAd.Cooldown - TimeBetweenNotificationAndAd) return;
        // A lost draw costs a whole cooldown. Without the restart the chance would be drawn again
        // in each frame and soon succeed. During the tutorial nothing is drawn.
        if (!_tutorialService.Require().TutorialActive && _adPageService.Require().CanShowPageAd()) ShowAd();
        else StartTime();
    }

    private void OnIterationStarted(IterationEvent evt)
    {
        _iterationRuns = true;
        // The flag for the running iteration is set before this, but without _enabled the timer
        // stays off.
        if (_sessionRepo.Require().AllFree || !_sessionAd.Enabled) return;
        _enabled = true;
        StartTime();
    }

    private void ShowAd()
    {
        _adShown = true;
        _notificationService.ShowAlertNotification(AlertNotification.Create("#notification_sessionAd").Timeout(TimeShowAdNotification).Get());
        _timerService.Wait(TimeBetweenNotificationAndAd)
            .Then(() =>
            {
                // The level or the day may be over by now, or the player has stopped the game himself.
                if (!Alive || !_iterationRuns || _pause) return Promise.Resolved();
                _pauseService.AdPauseGame();
                return _adPageService.Require().ShowPageAd().Then(() =>
                {
                    // ShowPageAd resolves after a failed video too, so the game doesn't stay
                    // paused.
                    if (Alive) _pauseService.ResumeGame();
                });
            })
            .Done(() =>
            {
                // Runs whether the advert was shown or skipped. The new cooldown counts from here,
                // so the time spent on the advert isn't part of it.
                _adShown = false;
                StartTime();
            });
    }
}
