/*
 * Switches the house off, plays a cutscene with its overlay, and switches the house on again.
 * ShowCutscene runs the chain: LoadCutscene fills _cutscene and _overlay, PlayCutscene waits for
 * the end of the animation or for the skip button, and RemoveCutscene destroys both objects. A
 * failure on the way leads through the same removal and return of the house before the promise
 * rejects. The two fields have room for one scene, so a further call should wait until the promise
 * of the last one has settled.
 */
namespace Noxel.Cutscene.Service;

/// <summary>Shows a short scene in place of the house.</summary>
public sealed class CutsceneManager : SceneComponent
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<CutsceneManager>();

    /// <summary>
    /// Every CutsceneType needs an entry. LoadCutscene looks it up before there is a promise, so a
    /// missing key would throw straight out of ShowCutscene, with the house already off and no
    /// handler to bring it back.
    /// </summary>
    private static readonly Dictionary<CutsceneType, string> _templates = new()
    {
        [CutsceneType.MAIN_DOOR] = "Cutscene/Prefab/pfMainDoorWitOutQuest@embeded",
        [CutsceneType.MAIN_DOOR_DARK_BOOK] = "Cutscene/Prefab/pfMainDoorWihtQuest@embeded",
        [CutsceneType.SEWERAGE] = "Cutscene/Prefab/pfSewerageDoorWithOutQuest@embeded",
        [CutsceneType.SEWERAGE_DARK_BOOK] = "Cutscene/Prefab/pfSewerageDoorWithQuest@embeded",
        [CutsceneType.DIE] = "Cutscene/Prefab/pfCutSceneDead@embeded",
        [CutsceneType.TUTORIAL] = "UI/Tutorial/pfTutorialCutSceneCamera@embeded",
    };

    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private LocationObjectCreateService _createService = null!;
    [Inject] private ScreenStructureManager _screenStructureManager = null!;
    [Inject] private UIService _uiService = null!;
    [Inject] private ScreenEffectService _screenEffectService = null!;
    [Inject] private RightMenuManager _rightMenuManager = null!;
    [Inject] private LeftMenuManager _leftMenuManager = null!;
    [Inject] private BottomtMenuManager _bottomtMenuManager = null!;
    [Inject] private CrossChairManager _crossChairManager = null!;
    [Inject] private ObjectAdviceInfoService _objectAdviceInfoService = null!;
    [Inject] private MusicService _musicService = null!;
    [Inject] private SoundService _soundService = null!;
    [Inject] private AudioService _audioService = null!;
    private CutsceneController? _cutscene;
    private CutsceneOverlay? _overlay;

    /// <summary>Raised when a scene has ended, was skipped or can't be shown. Its objects are still there.</summary>
    public event Action? PlayCutsceneFinished;

    /// <summary>
    /// Resolves when the scene has ended or was skipped, and rejects when it can't be shown. The house is back in both cases,
    /// the panels of the game stay hidden.
    /// </summary>
    public IPromise ShowCutscene(CutsceneType type, List<SubsData>? subs)
    {
        _logger.Debug("Will show cutscene type=" + type);
        // Nothing in the house may go on meanwhile, so the house is switched off before time runs again.
        _world.Require().WorldEnabled = false;
        Clock.TimeScale = 1;
        _audioService.FadeAndStopMusic();
        _screenEffectService.StopAllEffects().Done();
        // The fog stays while the scene loads. Both the step after loading and the error handler
        // take it away.
        _screenEffectService.ShowScreenEffectFog();
        _soundService.StopAllSounds();
        HideUi();
        return LoadCutscene(type)
            .Then(() =>
            {
                _screenEffectService.HideScreenEffectFog();
                _audioService.UnMute();
                return PlayCutscene(subs);
            })
            .Then(
                () =>
                {
                    RemoveCutscene();
                    BringHouseBack();
                },
                error =>
                {
                    // Loading may have failed halfway, so there may be a scene without an overlay,
                    // or neither.
                    RemoveCutscene();
                    _screenEffectService.HideScreenEffectFog();
                    BringHouseBack();
                    // End hasn't told the listeners in this case. They hear of it here after the
                    // objects are removed and the house is back, whereas End tells them before
                    // both.
                    TellFinished();
                    // Thrown again so that the caller's promise rejects; otherwise the failure
                    // would count as handled.
                    throw error;
                });
    }

    /// <summary>
    /// Clears away a scene that is still loaded when the manager itself is destroyed.
    /// </summary>
    protected override void OnDestroyed() => RemoveCutscene();

    private IPromise LoadCutscene(CutsceneType type) =>
        _createService.CreateObjectWithOutController(_templates[type], new Position(0, 0, 0), _screenStructureManager.ScreenWorldViewContainer, worldPositionStays: false)
            .Then(scene =>
            {
                // Keeps the scene out of sight while the overlay is still loading. PlayCutscene
                // switches it on.
                scene.Active = false;
                _cutscene = scene.Add<CutsceneController>();
                // Scenes contain texts of their own.
                _uiService.InitUI(scene);
                return _uiService.Create<CutsceneOverlay>(UiModel.Create<CutsceneOverlay>().Container(_screenStructureManager.ScreenUiContainer!));
            })
            .Then(overlay =>
            {
                _overlay = overlay;
                // Hidden until PlayCutscene passes the subtitles, so that the skip button can't be
                // used before its listener is attached.
                overlay.HideOverlay();
            });

    private IPromise PlayCutscene(List<SubsData>? subs)
    {
        // Settled by whichever comes first, the end of the animation or the skip button. A failed
        // animation rejects it.
        var played = new Promise();
        _overlay!.OnPlayCutsceneFinished += End;
        _overlay.ShowOverlay(subs);
        _cutscene!.Object.Active = true;
        _cutscene.Play().Done(End, played.Reject);
        return played;

        void End()
        {
            // After a skip the animation may still report its end, and the button may be pressed
            // twice. Without this check the listeners would be told again.
            if (played.Settled) return;
            // Comes before Resolve, because resolving leads on to RemoveCutscene, and listeners
            // may still need the scene's objects.
            TellFinished();
            played.Resolve();
        }
    }

    /// <summary>The game goes on after the scene, whatever goes wrong in a listener.</summary>
    private void TellFinished()
    {
        try
        {
            PlayCutsceneFinished?.Invoke();
        }
        catch (Exception error)
        {
            _logger.Error("A listener failed at the end of a scene", error);
        }
    }

    private void RemoveCutscene()
    {
        // Each field is checked by itself, since the scene is set before the overlay exists.
        // Clearing both afterwards makes a second call harmless, as when OnDestroyed follows a
        // finished scene.
        if (_cutscene.OrNull() is { } cutscene) Destroy(cutscene.Object);
        if (_overlay.OrNull() is { } overlay)
        {
            overlay.HideOverlay();
            Destroy(overlay.Object);
        }
        (_cutscene, _overlay) = (null, null);
    }

    /// <summary>
    /// Undoes the stop of the music and the switch-off of the house from the start of ShowCutscene,
    /// but not HideUi.
    /// </summary>
    private void BringHouseBack()
    {
        _musicService.ResumeMusic();
        _world.Require().WorldEnabled = true;
    }

    /// <summary>
    /// Nothing in this class sets these flags to true again, so the code that continues the game
    /// has to.
    /// </summary>
    private void HideUi()
    {
        _objectAdviceInfoService.HideTooltips();
        _objectAdviceInfoService.Enabled = false;
        _leftMenuManager.LeftPanelEnabled = false;
        _rightMenuManager.ButtonsEnabled = false;
        _bottomtMenuManager.Enabled = false;
        _crossChairManager.CrossChairEnabled = false;
    }
}
