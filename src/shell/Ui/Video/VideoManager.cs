/*
 * Lets one video at a time run through a single VideoOverlay, which Init starts to load in
 * advance; Init must therefore come before ShowVideo. ShowVideo silences the game, hides the
 * interface and hands the clip to the overlay as soon as it is there. OnFinished undoes this,
 * whether the video ended, was skipped, failed or never got an overlay. Between the two, _current
 * holds the clip and turns further requests away.
 */
namespace Noxel.Core.UI.Video;

/// <summary>Silences the game and hides its interface while a video plays, and restores both afterwards.</summary>
public sealed class VideoManager : SceneComponent
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<VideoManager>();

    [Inject] private UIService _uiService = null!;
    [Inject] private IoCProvider<AudioService> _audioService = null!;
    [Inject] private ScreenStructureManager _screenStructureManager = null!;
    [Inject] private TechSettingsService _techSettingsService = null!;
    [Inject] private MusicService _musicService = null!;
    private IPromise<VideoOverlay> _overlay = null!;
    private VideoClipData? _current;

    public event Action<bool>? OnPlayVideoFinished;

    /// <summary>Null until the overlay has loaded.</summary>
    public VideoOverlay? VideoOverlay { get; private set; }

    public void Init()
    {
        this.Inject();
        _overlay = _uiService.Create<VideoOverlay>(UiModel.Create<VideoOverlay>().Container(Object).LoadCallback<VideoOverlay>(overlay =>
        {
            overlay.Object.Active = false;
            VideoOverlay = overlay;
            overlay.OnPlayVideoFinished += OnFinished;
        }));
    }

    /// <summary>If the overlay hasn't loaded yet, the video waits for it.</summary>
    public void ShowVideo(VideoClipData clipData)
    {
        if (_current != null)
        {
            _logger.Warn("VideoManager.ShowVideo another  video is playing!!!'");
            return;
        }
        _current = clipData;
        _logger.Debug("VideoManager.ShowVideo " + clipData.Prefab);
        // The stored setting stays unchanged. Otherwise a game that is closed during the video would start without sound.
        _techSettingsService.Silenced = true;
        _musicService.PauseMusic();
        _audioService.Require().PauseSound();
        // Changes the caller's object, which the overlay reads when it starts the clip. It is only
        // ever set to true here, so a clip muted by its creator stays muted.
        if (!_techSettingsService.CurrentTechSettings.SoundEnabled) clipData.Mute = true;
        if (_screenStructureManager.ScreenUiContainer is { } ui) ui.Active = false;
        _overlay.Done(
            overlay =>
            {
                // HideVideo may have ended this request while the overlay was loading; the clip
                // must not start then.
                if (_current == clipData) overlay.Show(clipData);
            },
            error =>
            {
                _logger.Warn("VideoManager.ShowVideo Video container is null!!!'", error);
                OnFinished(false);
            });
    }

    public void HideVideo()
    {
        if (_current == null) _logger.Debug("No video playing in current time!");
        else if (VideoOverlay == null)
        {
            _logger.Debug("VideoConatiner is null");
            // Without an overlay there is no event to lead to OnFinished, so it is called
            // directly.
            OnFinished(true);
        }
        else
        {
            // The overlay raises its event from Hide, and that runs OnFinished.
            VideoOverlay.Hide(true);
            _logger.Debug("Hide video");
        }
    }

    private void OnFinished(bool success)
    {
        _logger.Debug("VideoManager.OnPlayVideoFinished succes=" + success);
        // Cleared before the event, or a listener that calls ShowVideo would be refused.
        _current = null;
        if (_screenStructureManager.ScreenUiContainer is { } ui) ui.Active = true;
        _techSettingsService.Silenced = false;
        _audioService.Require().ResumeSound();
        if (_techSettingsService.CurrentTechSettings.MusicEnabled) _musicService.ResumeMusic();
        // Comes after everything is restored: a listener may start the next video, and restoring
        // later would give that one the game's sound and interface.
        OnPlayVideoFinished?.Invoke(success);
    }
}
