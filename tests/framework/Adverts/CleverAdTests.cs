/*
 * Sends scripted provider events to CleverAdService and checks how each showing ends and what the
 * server was told about it. The test class is itself the IAdEndpoint: its three methods write to
 * _told, and _earned is the answer that Check gives. Begin has to come first, as it starts the
 * service and reports the provider as ready or broken. After that a test alternates between Say,
 * which raises events, and Frames, which gives the service time to act on them; Outcome then reads
 * a promise without waiting for it.
 */
using static Ad.Service.Clever.AdMediationEvent;

namespace Framework.Tests.Adverts;

/// <summary>Adverts from a provider that answers late, twice, wrongly or never.</summary>
public sealed class CleverAdTests : HostFixture, IAdEndpoint
{
    private const AdFormat Rewarded = AdFormat.Rewarded, Page = AdFormat.Interstitial;

    private readonly ScriptedMediation _source = new();
    private readonly List<string> _told = [];
    private readonly CleverAdService _adverts;
    /// <summary>
    /// Read each time the service checks a view, so a test can change the server's mind between two
    /// showings.
    /// </summary>
    private bool _earned = true;

    public CleverAdTests()
    {
        Container.RegisterSingleton<IAdEndpoint>(() => this);
        Container.RegisterSingleton<IAdMediation>(() => _source);
        MainThreadDispatcher.AddDispatcherToScene();
        _adverts = Container.Inject(new CleverAdService());
    }

    IPromise<bool> IAdEndpoint.Check(string viewId)
    {
        _told.Add("check");
        return Promise<bool>.Resolved(_earned);
    }

    void IAdEndpoint.Create(string userId, string adId, string viewId)
    {
        // The view id is built from the user "7", the manager "m" and the placement "hint",
        // followed by a part that the test leaves open.
        Assert.StartsWith("7_m_hint_", viewId);
        _told.Add("create");
    }

    void IAdEndpoint.Fail(string viewId) => _told.Add("fail");

    /// <summary>
    /// The events decide the outcome. Doubled events still lead to one check. Closing before
    /// completion is INVALID, even if Completed follows. A refusal to show, or no event at all, is
    /// UNKNOWN. Opening alone is enough to stop the time limit, so that view is still waiting at
    /// the end.
    /// </summary>
    [Theory]
    [InlineData("", "create check", Shown, Completed, Closed)]
    [InlineData("", "create check", Shown, Completed, Completed, Closed, Closed)]
    [InlineData("INVALID", "create fail", Shown, Closed, Completed)]
    [InlineData("UNKNOWN", "create fail", FailedToShow)]
    [InlineData("UNKNOWN", "create fail")]
    [InlineData("waits", "create", Opening)]
    public void A_video_earns_its_reward_only_when_watched_to_the_end_and_fails_when_it_never_opens(string outcome, string told, params AdMediationEvent[] events)
    {
        Begin();
        _source.Say(Rewarded, Loaded);
        var show = _adverts.ShowRewardedVideo("hint");
        Frames(3);
        _source.Say(Rewarded, events);
        // Longer than the service waits for a video to open, so a showing that never does has
        // failed by now.
        Frames(11 * 50);
        Assert.Equal((outcome, told), (Outcome(show), string.Join(' ', _told)));
    }

    [Fact]
    public void The_server_decides_whether_a_view_earns_its_reward()
    {
        Begin();
        _earned = false;
        _source.Say(Rewarded, Loaded);
        var show = _adverts.ShowRewardedVideo("hint");
        _source.Say(Rewarded, Completed, Closed);
        Frames(3);
        // The video was watched to its end, but the server refused it, so the view counts as
        // INVALID and is reported as failed.
        Assert.Equal("INVALID", Outcome(show));
        Assert.Equal(["create", "check", "fail"], _told);

        // A view that was rewarded is never reported as failed, whatever goes wrong later.
        _earned = true;
        _source.Say(Rewarded, Loaded);
        show = _adverts.ShowRewardedVideo("hint");
        _source.Say(Rewarded, Completed, Closed);
        Frames(3);
        Assert.Equal("", Outcome(show));
        // The showing before this has used up the loaded video, so this one must load first. It
        // fails there, before a view is created, and so nothing is added to _told.
        show = _adverts.ShowRewardedVideo("hint");
        _source.Say(Rewarded, FailedToLoad);
        Frames(3);
        Assert.Equal("LOADING_FAULT", Outcome(show));
        Assert.Equal(["create", "check", "fail", "create", "check"], _told);
    }

    [Fact]
    public void Requests_share_one_load_which_fails_after_some_time()
    {
        Begin();
        var load = _adverts.RequestRewardedVideo();
        Assert.Same(load, _adverts.RequestRewardedVideo());
        Assert.Equal(["load Rewarded"], _source.Asked);
        Frames(10 * 50);
        // After 500 frames the load is still open; after 1050 in all it has failed.
        Assert.Equal("waits", Outcome(load));
        Frames(11 * 50);
        Assert.Equal("LOADING_FAULT", Outcome(load));
        // A video that arrives after the failure is still accepted, and the next request succeeds
        // at once without another load.
        _source.Say(Rewarded, Loaded);
        Frames(3);
        Assert.True(_adverts.HasRewardVideo());
        Assert.Equal("", Outcome(_adverts.RequestRewardedVideo()));
    }

    [Fact]
    public void A_page_ends_when_the_player_closes_it_and_the_next_one_is_loaded()
    {
        Begin("preCachePageAd='true'");
        _source.Say(Page, Loaded);
        Frames(3);
        var show = _adverts.ShowPageVideo();
        _source.Say(Page, Shown, Clicked);
        Frames(60 * 50);
        // Once the page is open there is no time limit: even 3000 frames later only the player's
        // closing ends it.
        Assert.Equal("waits", Outcome(show));
        // A call made while a page is open joins that showing, so one Closed ends both promises
        // and only one "show" is recorded.
        var joined = _adverts.ShowPageVideo();
        _source.Say(Page, Closed);
        Frames(3);
        Assert.Equal(("", ""), (Outcome(show), Outcome(joined)));
        Assert.Equal(["load Interstitial", "load Rewarded", "show Interstitial", "load Interstitial"], _source.Asked);
    }

    [Fact]
    public void Two_callers_who_wait_for_the_same_page_share_one_showing()
    {
        Begin();
        // Both calls come before anything is loaded. They have to share the load as well as the
        // showing, or the list below would have doubled entries.
        var (first, second) = (_adverts.ShowPageVideo(), _adverts.ShowPageVideo());
        _source.Say(Page, Loaded);
        Frames(3);
        _source.Say(Page, Shown, Closed);
        Frames(3);
        Assert.Equal(("", ""), (Outcome(first), Outcome(second)));
        Assert.Equal(["load Interstitial", "show Interstitial"], _source.Asked);
    }

    [Fact]
    public void Without_a_working_provider_adverts_fail_at_once()
    {
        Begin(fault: "no network");
        Assert.False(_adverts.Initialized || _adverts.HasPageVideo() || _adverts.HasRewardVideo());
        // No frames pass between the calls and the check, so the promises must already have failed
        // when they are returned.
        Assert.Equal(("NOT_INITIALIZED", "NOT_INITIALIZED"), (Outcome(_adverts.ShowPageVideo()), Outcome(_adverts.ShowRewardedVideo("hint"))));
    }

    /// <summary>The status of a failure, "waits" for an open promise, and nothing when all went well.</summary>
    private static string Outcome(IPromise promise)
    {
        var outcome = "waits";
        // A settled promise runs its handler at once, while an open one leaves "waits" in place.
        // The cast means that a failure of another type than AdException breaks the test and is
        // not reported as an outcome.
        promise.Then(() => { outcome = ""; }, error => outcome = ((AdException)error).ErrorStatus.ToString());
        return outcome;
    }

    private void Begin(string settings = "", string? fault = null)
    {
        var configuration = new Configuration();
        configuration.LoadXml(XmlUtils.Parse($"<config><ad type='clever'><clever managerId='m' hasReward='true' hasPage='true' serverCheck='true' {settings}/></ad></config>"));
        _adverts.Init(new AdConfig(configuration.GetConfiguration("ad")), "7", appKeyEnabled: true);
        // Init has to come before this, because the provider's callback is null until the service
        // has built its manager. A fault text means that the start failed.
        _source.Initialized(fault == null, fault);
        Frames(3);
    }
}
