/*
 * Shows a cutscene's subtitles one after another and reports a press of the skip button.
 * ShowOverlay starts a chain in which ShowNextSubs shows a text and waits for its duration before
 * calling itself again. Skipping only raises the event; CutsceneManager, which listens, ends the
 * scene and removes the overlay.
 */
namespace Noxel.Cutscene.Overlay;

/// <summary>Subtitles over a scene, and the button that skips it.</summary>
[UIController("UI/Panel/pfCutscenePanel@embeded")]
public sealed class CutsceneOverlay : SceneComponent
{
    [UITextBinding("pfSubs")] private TextBinding _subsText = null!;
    private readonly PromiseTimer _timer = new();
    private List<SubsData> _subs = [];
    /// <summary>
    /// Index of the subtitle to show next. ShowNextSubs relies on its being within the list.
    /// </summary>
    private int _nextSubs;

    public event Action? OnPlayCutsceneFinished;

    /// <summary>Subtitles follow each other without a gap; the last one stays.</summary>
    public void ShowOverlay(List<SubsData>? subs)
    {
        Object.Active = true;
        (_subs, _nextSubs) = (subs ?? [], 0);
        if (_subs.Count > 0) ShowNextSubs();
    }

    public void HideOverlay() => Object.Active = false;

    [UIOnClick("SkipCutsceneButton")]
    public void OnSkipVideo() => OnPlayCutsceneFinished?.Invoke();

    /// <summary>
    /// The waits between subtitles advance only through this call.
    /// </summary>
    protected override void OnUpdate() => _timer.Tick(Clock.Delta);

    [UICreated]
    private void Init()
    {
        // Anchors at the parent's corners and offsets of zero stretch the panel over the whole
        // parent.
        var area = (RectTransform)Transform;
        (area.AnchorMin, area.AnchorMax) = (Vector2.Zero, Vector2.One);
        (area.OffsetMin, area.OffsetMax) = (Vector2.Zero, Vector2.Zero);
        area.RebuildNow();
    }

    private void ShowNextSubs()
    {
        var subs = _subs[_nextSubs++];
        _subsText.Text = subs.TextKey;
        // Only durations count, not StartTime: with 3, 4 and 5 seconds, the second text comes at 3
        // and the third at 7. No wait follows the third, so it stays.
        if (_nextSubs < _subs.Count) _timer.WaitFor(subs.Duration).Done(ShowNextSubs);
    }
}
