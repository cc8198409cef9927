/*
 * Plays the part of an advert network, with the game server deciding how each load turns out. Load
 * asks the server, Arrive keeps the answer and reports it, and Show uses it up and opens a
 * TrialAdvert. Results reach the listener through the Happened event, not through return values.
 * TrialAdvert runs the countdown and tells its opener on closing whether the time was up.
 */
namespace Noxel.Advert;

/// <summary>For trials: asks the advert network that the game server imitates, and shows an advert of its own.</summary>
public sealed class DevMediation : IAdMediation, IAdMediationManager
{
    /// <summary>
    /// Holds one answer for each format: a new load replaces the old one and Show removes it, so a
    /// load is good for one showing.
    /// </summary>
    private readonly Dictionary<AdFormat, Answer> _loaded = [];
    [Inject] private ApiClient _apiClient = null!;
    [Inject] private ResourceService _resourceService = null!;
    [Inject] private UIService _uiService = null!;
    [Inject] private L10nService _l10nService = null!;

    public event Action<AdFormat, AdMediationEvent, string?>? Happened;

    /// <summary>
    /// Only Empty, Broken and Silent change what happens here; the others count as a loaded advert.
    /// Waiting comes from the delay of the place, not from Late.
    /// </summary>
    private enum Answer
    {
        Off,
        On,
        Empty,
        Broken,
        Unpaid,
        Late,
        Silent,
    }

    public void SetTestDevices(IReadOnlyList<string> deviceIds)
    {
    }

    public IPromise<string> ValidateIntegration() => Ask().Then(place => $"The network for trials answers '{place.Answer}'");

    public IAdMediationManager Build(string managerId, string userId, bool mayTrack, Action<bool, string?> initialized)
    {
        initialized(true, null);
        return this;
    }

    public void Load(AdFormat format) => Ask().Done(place => Arrive(format, place), error => Happened?.Invoke(format, AdMediationEvent.FailedToLoad, error.Message));

    public bool IsReady(AdFormat format) => _loaded.ContainsKey(format);

    public void Show(AdFormat format)
    {
        // Remove runs first, so a broken advert is used up as well. Showing without a load ends in
        // the same event.
        if (_loaded.Remove(format, out var answer) && answer != Answer.Broken) _resourceService.LoadPrefab("Ad/pfTrialAdvert@embeded").Done(template => Open(format, template));
        else Happened?.Invoke(format, AdMediationEvent.FailedToShow, "the advert is broken");
    }

    private IPromise<Place> Ask() => _apiClient.Request<Place>(ApiRequest.Create("adverts/load").MaxRetryCount(1).FireOnError(false).Build());

    /// <summary>
    /// The caller can't await this; it learns the outcome from the event. The delay passes first,
    /// and Silent then raises no event at all.
    /// </summary>
    private async void Arrive(AdFormat format, Place place)
    {
        if (place.Delay > 0) await Frames.Real(place.Delay);
        if (place.Answer == Answer.Silent) return;
        if (place.Answer != Answer.Empty) _loaded[format] = place.Answer;
        Happened?.Invoke(format, place.Answer == Answer.Empty ? AdMediationEvent.FailedToLoad : AdMediationEvent.Loaded, "nobody advertises here");
    }

    private void Open(AdFormat format, Template template)
    {
        var advert = template.Create();
        _uiService.InitUI(advert);
        advert.RequireComponent<TrialAdvert>().Begin(format == AdFormat.Rewarded, _l10nService, watched =>
        {
            // Completed has to come before Closed, so that a listener knows of the reward when the
            // advert ends. The format is checked because a page advert starts with no time left
            // and so always reports true.
            if (format == AdFormat.Rewarded && watched) Happened?.Invoke(format, AdMediationEvent.Completed, null);
            Happened?.Invoke(format, AdMediationEvent.Closed, null);
        });
        Happened?.Invoke(format, AdMediationEvent.Shown, null);
    }

    private sealed record Place(Answer Answer, int Delay);
}

/// <summary>Counts down to the reward. A player who closes the advert earlier gets none.</summary>
public sealed class TrialAdvert : SceneComponent
{
    private const float SecondsToReward = 5;

    private L10nService _l10nService = null!;
    private float _left;

    public TextGraphic Countdown { get; private set; } = null!;
    public TextGraphic Label { get; private set; } = null!;

    public void Begin(bool rewarded, L10nService l10nService, Action<bool> closed)
    {
        _l10nService = l10nService;
        _left = rewarded ? SecondsToReward : 0;
        Countdown.Object.Active = rewarded;
        Write();
        Object.RequireChildRecursive("Button").RequireComponent<Button>().OnClick.Add(() =>
        {
            Destroy(Object);
            // Closing with 2 seconds left passes false, at zero or below true.
            closed(_left <= 0);
        });
    }

    protected override void OnUpdate()
    {
        if (_left <= 0) return;
        _left -= Clock.RealDelta;
        Write();
    }

    private void Write()
    {
        // Rounding up keeps the texts in step with the reward: 0.1 seconds left still shows 1, and
        // the text for an earned reward comes only when closing would pass true.
        var seconds = (int)MathF.Ceiling(_left);
        Countdown.Text = _l10nService.Message(seconds > 0 ? "#advert_wait" : "#advert_earned", new Dictionary<string, string> { ["seconds"] = seconds.ToString() });
        Label.Text = _l10nService.Message(seconds > 0 ? "#advert_leave" : "#advert_close");
    }
}
