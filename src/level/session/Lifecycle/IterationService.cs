/*
 * Leads a day from its preparation to its end. A new day and a restored one share Start, which
 * holds the player and the monster, prepares the house, announces the day, plays the awakening,
 * and then releases both and begins to listen for endings. Death or a completed main quest leads
 * to Finish, which stops time and announces the result, while leaving the house goes through
 * CloseIteration. The session's DayLost flag keeps the loss from being announced twice.
 */
namespace Noxel.Session.Service;

/// <summary>Runs one day, which is one life of the player, and announces its start and end.</summary>
public sealed class IterationService : GameEventDispatcher
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<IterationService>();

    /// <summary>
    /// Holds only the listeners that can end the day. They are active from the end of Start until
    /// the first ending.
    /// </summary>
    private readonly Listening _endings = new();
    [Inject] private IoCProvider<ScreenEffectService> _screenEffectService = null!;
    [Inject] private IoCProvider<MonsterService> _monsterService = null!;
    [Inject] private IoCProvider<SpawnService> _spawnService = null!;
    [Inject] private IoCProvider<PauseService> _pauseService = null!;
    [Inject] private OverlayManager _overlayManager = null!;
    [Inject] private IoCProvider<PlayerService> _playerService = null!;
    [Inject] private AudioService _audioService = null!;
    [Inject] private IoCProvider<QuestManager> _questManager = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private IoCProvider<TutorialService> _tutorialService = null!;
    [Inject] private SessionRepository _sessionRepo = null!;

    /// <summary>Resolves when the player can move, even if something went wrong on the way.</summary>
    public IPromise StartIteration() => Start(resumed: false, PutAllInPlace, WakeUp);

    /// <summary>
    /// Nothing is spawned or revived here, since that would overwrite what the save restores.
    /// </summary>
    public IPromise StartSnapshotIteration() => Start(resumed: true, () => { }, () => _playerService.Require().PlaySnapshotAnimation());

    /// <summary>Puts a saved game into the moment in which its day was lost: the player lies dead in the dark.</summary>
    public void ResumeLostDay()
    {
        // This way doesn't go through Start, so it announces no new day and adds no listeners for
        // endings.
        StopTime();
        _screenEffectService.Require().ShowScreenEffectFog();
        _playerService.Require().Player?.Die();
        _overlayManager.HideLoadingOverlay(true);
        _audioService.UnMute();
    }

    /// <summary>Ends the day because the player leaves the house.</summary>
    public void CloseIteration()
    {
        // Comes before the announcement, so that a death or a won quest can't report a second
        // ending for the same day.
        _endings.End();
        Dispatch(new IterationFinishedEvent(IterationFinishedEvent.FINISHED, FinishReason.EXIT, QuestType.MAIN_DOOR));
    }

    protected override void OnDestroyed() => _endings.End();

    private IPromise Start(bool resumed, Action prepare, Func<IPromise> wakeUp)
    {
        _audioService.Mute();
        // Taken before the chain begins, so neither can move while things are put in place and the
        // opening scene plays.
        var letGo = HoldPlayerAndMonster();
        return Promise.Resolved()
            .Then(() =>
            {
                // Runs inside the chain, so that an error in it reaches OnStartFailed like one
                // from the later steps.
                prepare();
                return _screenEffectService.Require().StopAllEffects();
            })
            .Then(() =>
            {
                // Sent after the preparation, so listeners find the day's objects spawned, but
                // before the player wakes.
                Dispatch(new IterationEvent(IterationEvent.STARTED, resumed));
                return wakeUp();
            })
            .Catch(OnStartFailed)
            .Then(() =>
            {
                // This step follows the error handler, so it runs after a failed start too.
                // Without that the player and the monster would stay locked.
                letGo();
                ListenToEndings();
                Dispatch(new IterationEvent(IterationEvent.START_COMPLETED, resumed));
            });
    }

    private void PutAllInPlace()
    {
        // Undoes StopTime from the day before. The game resumes last, when the objects are spawned
        // and the player is revived.
        var pause = _pauseService.Require();
        pause.ShowSettingDialog = true;
        _spawnService.Require().SpawnIterationObjects();
        _playerService.Require().Revive();
        pause.ResumeGame();
    }

    private IPromise WakeUp()
    {
        _overlayManager.HideLoadingOverlay(true);
        // The first morning of all begins with a scene, and the tutorial wakes the player after it.
        if (_tutorialService.Require().TutorialActive && _sessionRepo.Require().DayCount == 1) return Promise.Resolved();
        return _playerService.Require().PlayStartAnimation();
    }

    /// <summary>A day without its opening scene is better than none.</summary>
    private void OnStartFailed(Exception error)
    {
        // The steps below bring back picture, interface and sound by hand, since the scene that
        // failed may not have got that far.
        _logger.Error("The day's start failed", error);
        _overlayManager.HideLoadingOverlay(true);
        _screenEffectService.Require().HideScreenEffectFog();
        _playerService.Require().ShowGameInterface(selectionEnabled: true);
        _audioService.UnMute();
    }

    /// <returns>An action that releases exactly the locks taken here.</returns>
    private Action HoldPlayerAndMonster()
    {
        var (player, monster) = (_playerService.Require(), _monsterService.Require().MonsterController);
        // The same variable goes by reference into both calls of Carry, so the release works on
        // the state that the hold left behind.
        var held = false;
        player.Carry(ref held, true);
        monster.LockMovement();
        return () =>
        {
            player.Carry(ref held, false);
            monster.UnlockMovement();
        };
    }

    private void ListenToEndings()
    {
        // Drops listeners left from an earlier start. Otherwise one death would be handled twice.
        _endings.End();
        _endings.To<PlayerEvent>(_world.Require(), PlayerEvent.STRUCK_DOWN, _ => LoseDay());
        _endings.To<PlayerEvent>(_world.Require(), PlayerEvent.DIED, _ =>
        {
            // Does nothing if the blow was already reported. It matters for a death that came
            // without one.
            LoseDay();
            Finish(FinishReason.DIE, QuestType.MAIN_DOOR);
        });
        _endings.To<QuestEvent>(_questManager.Require(), QuestEvent.COMPLETED, evt =>
        {
            // Side quests may be completed without ending the day.
            if (evt.Quest.Main) Finish(FinishReason.WIN, evt.Quest.QuestType);
        });
    }

    private void LoseDay()
    {
        // A blow sets the flag and sends LOST. When the death follows, the flag is already true
        // and the method returns here.
        if (_sessionRepo.Require() is not { DayLost: false } session) return;
        session.DayLost = true;
        Dispatch(new IterationEvent(IterationEvent.LOST, resumed: false));
    }

    private void StopTime()
    {
        var pause = _pauseService.Require();
        pause.ShowSettingDialog = false;
        pause.PauseGame();
    }

    private void Finish(FinishReason reason, QuestType winQuest)
    {
        StopTime();
        // The first ending wins: a quest completed after the death no longer counts. Time is
        // already stopped when the listeners of the event below are called.
        _endings.End();
        Dispatch(new IterationFinishedEvent(IterationFinishedEvent.FINISHED, reason, winQuest));
    }
}
