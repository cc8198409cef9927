/*
 * Loads a clip, prepares the player, plays the clip and runs its timed actions. Show stores the
 * request, and the steps that run later (Play, PlayWhenPrepared and Fail) compare it with their
 * own, so that they do nothing for a video that was hidden or replaced. The last frame, a skip, a
 * player error, a failed load and a slow preparation all end in Hide, which resets the state and
 * raises the event.
 */
using System.Collections;

namespace Noxel.Core.UI.Video;

/// <summary>Plays one video over the whole window.</summary>
[UIController("UI/Panel/pfVideoPanel@embeded")]
public sealed class VideoOverlay : SceneComponent
{
    /// <summary>
    /// Preparation is given up when the count reaches 31, so after 31 waits of one second.
    /// </summary>
    private const int MostWaits = 30;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<VideoOverlay>();

    [Inject] private ResourceService _resourceService = null!;
    [Inject] private OverlayManager _overlayManager = null!;
    [UIObjectBinding("SkipVideoButton")] private SceneObject _skipButton = null!;
    [UIComponentBinding("VideoImage")] private RawImage _rawImage = null!;
    [UIComponentBinding("VideoImage")] private AspectFitter _rawImageFilter = null!;
    private VideoPlayer _videoPlayer = null!;
    private VideoClipData? _request;
    private VideoClip? _videoClip;
    private List<FrameAction> _framesActions = [];

    /// <summary>Raised once at the end of each playback: true for an end or a skip, false for a failure.</summary>
    public event Action<bool>? OnPlayVideoFinished;

    public bool IsPlaying => _videoPlayer.Playing;

    public void Show(VideoClipData clipData)
    {
        _logger.Debug("VideoOverlay.Show " + clipData.Prefab);
        // The earlier video ends first, and its listeners get false. This has to happen before the
        // new request is stored, because Hide clears the request.
        if (_request != null) Hide(false);
        _request = clipData;
        Object.Active = true;
        _skipButton.Active = clipData.Skip;
        _resourceService.LoadResource<VideoClip>(clipData.Prefab).Done(
            clip => Play(clipData, clip),
            error =>
            {
                _logger.Warn("VideoOverlay.Show no video " + clipData.Prefab, error);
                Fail(clipData);
            });
    }

    public void Hide(bool success)
    {
        _logger.Debug("VideoOverlay.Hide success=" + success);
        // Remembered before the fields are cleared. A second Hide finds no request and raises
        // nothing.
        var wasShown = _request != null;
        (_request, _videoClip, _framesActions) = (null, null, []);
        _videoPlayer.Halt();
        _videoPlayer.Release();
        Object.Active = false;
        // Raised last, because a listener may start the next video.
        if (wasShown) OnPlayVideoFinished?.Invoke(success);
    }

    protected override void OnUpdate()
    {
        // Until the player reports a frame of 0 or more, neither the actions nor the check for the
        // end run.
        if (_videoClip is not { } clip || _videoPlayer.Frame < 0) return;
        var request = _request;
        // An action may hide the video. Hide then assigns a new list instead of clearing this one,
        // so the loop can go on over the old list.
        foreach (var action in _framesActions) action.ExecuteAt(_videoPlayer.Frame);
        // If an action ended or replaced the video, the end of the old clip must not hide the new
        // one. Frames count from 0: a clip of 250 frames is over at frame 249.
        if (_request != request || _videoPlayer.Frame + 1 < clip.Frames) return;
        _logger.Info("Reached");
        Hide(true);
    }

    protected override void OnDestroyed() => _videoPlayer.Release();

    [UICreated]
    private void Init()
    {
        var place = (RectTransform)Transform;
        place.Stretch();
        place.RebuildNow();
        _videoPlayer = Object.Get<VideoPlayer>()!;
        _videoPlayer.Started += () => _overlayManager.HideLoadingOverlay(true);
        _videoPlayer.Failed += message =>
        {
            // An error that arrives after Hide belongs to no request and is ignored.
            if (_request is not { } request) return;
            _logger.Warn($"VideoOverlay.PlayVideo error received for {request.Prefab} msg={message}");
            Hide(false);
        };
        _rawImage.Texture = _videoPlayer.Texture;
    }

    [UIOnClick("SkipVideoButton")]
    private void OnSkipClick() => Hide(true);

    private void Play(VideoClipData clipData, VideoClip clip)
    {
        // The video was skipped or replaced while it was loading.
        if (_request != clipData) return;
        _logger.Debug($"VideoOverlay.PlayVideo length={clip.Length} frames={clip.Frames}");
        _videoClip = clip;
        // Turns milliseconds into frames by the clip's rate, which is known only now. A half is
        // rounded to the even number: at 25 frames a second, 500 ms give 12.5 and so frame 12.
        _framesActions = [.. clipData.Actions.Select(action => new FrameAction((long)Math.Round(clip.Rate * (action.Key / 1000f)), action.Value))];
        _videoPlayer.Release();
        // The cast forces a fractional division: 1920 by 1080 gives about 1.78 instead of 1.
        _rawImageFilter.Ratio = (float)clip.Width / clip.Height;
        _videoPlayer.Clip = clip;
        _videoPlayer.Prepare();
        _videoPlayer.Muted = clipData.Mute;
        Run(PlayWhenPrepared(clipData));
    }

    private IEnumerator PlayWhenPrepared(VideoClipData clipData)
    {
        for (var waits = 0; !_videoPlayer.Prepared; waits++)
        {
            if (waits > MostWaits)
            {
                _logger.Debug("VideoOverlay.PlayVideo long prepared" + clipData.Prefab);
                Fail(clipData);
                yield break;
            }
            yield return Wait.Real(1);
            // The request may have changed during the wait. A newer one has its own routine, so
            // this one ends without reporting a failure.
            if (_request != clipData) yield break;
        }
        _logger.Debug($"VideoOverlay.PlayVideo Play '{clipData.Prefab}'");
        _videoPlayer.Play();
    }

    /// <summary>Hides the overlay after a failure, so that the interface below it can be used again.</summary>
    private void Fail(VideoClipData clipData)
    {
        // A late failure of an old clip must not close the video that has replaced it.
        if (_request == clipData) Hide(false);
    }
}
