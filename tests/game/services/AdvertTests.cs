/*
 * Checks the advert services with adverts from a local configuration instead of a network. The
 * constructor signs a player in, calls Configure and registers three paid videos, and a test may
 * call Configure again to change the chance of a page advert or to take the videos away. Watch
 * waits for an advert, clicks it away and returns the error, if any. Expected amounts start from
 * the 50 buttons of a new player.
 */
using System.Globalization;

namespace Noxel.Tests.Game.Services;

public class AdvertTests : ServerFixture
{
    private const string Rewarded = "pfAdRewardedDialog";
    private const string Page = "pfAdInterstitialDialog";

    /// <summary>
    /// In rising order of reward. The constructor adds them as 20, 5, 10, so the service has to
    /// sort them itself.
    /// </summary>
    private static readonly string[] _paid = ["adMoney5", "adMoney10", "adMoney20"];

    public AdvertTests() : base(adverts: GameServer.AdvertMode.On, startTime: new DateTime(2026, 6, 1, 12, 0, 0, DateTimeKind.Utc))
    {
        _ = new SceneObject("OverlayContainer", ui: true);
        SignIn();
        Assert.Null(Outcome(Get<SelfInfoService>().Update()));
        // Configure reads the player's id, so it must come after the sign-in and the update.
        Configure();
        var adverts = Get<DescriptorCollection<AdDescriptor>>();
        foreach (var (id, money) in new[] { ("adMoney20", 20), ("adMoney5", 5), ("adMoney10", 10) })
            adverts.Put(id, new AdDescriptor { Id = id, AdRewardType = AdRewardType.MONEY, Money = money, Cooldown = 600 });
        adverts.Put("suggestAd", new AdDescriptor { Id = "suggestAd" });
    }

    private static AdRewardMoneyService RewardMoney => Get<AdRewardMoneyService>();

    [Fact]
    public void Watched_videos_pay_more_and_more_and_then_start_over()
    {
        Assert.Equal(_paid, RewardMoney.AdMoneyRewardIds);
        foreach (var id in _paid)
        {
            Assert.Equal(id, RewardMoney.CurrentAdId);
            Assert.Null(Watch(RewardMoney.ShowMoneyRewardVideo(id), Rewarded));
        }
        // The first video pays again ten minutes after it was last watched.
        Assert.Equal("adMoney5", RewardMoney.CurrentAdId);
        // The cooldown of 600 seconds runs from the first video, and watching the other two has
        // already used up a part of it.
        Assert.InRange(RewardMoney.SecondsToNext, 500, 600);
        // The three videos pay 5 + 10 + 20 = 35 on top of the first 50. The same sum must come
        // back from the server after the update.
        Assert.Equal(50 + 35, Get<MoneyService>().Money);
        Assert.Null(Outcome(Get<SelfInfoService>().Update()));
        Assert.Equal(50 + 35, Get<MoneyService>().Money);
    }

    [Fact]
    public void An_advert_works_in_a_paused_level_and_closes_once()
    {
        // Game time stands still, so an advert that relied on it would never open or close.
        Clock.TimeScale = 0;
        Assert.Null(Watch(Get<AdPageService>().ShowPageAd(), Page));
        Frames(1);
        Assert.Null(Scenes.Find(Page));
        Assert.DoesNotContain(Log.Texts, text => text.StartsWith("Error", StringComparison.Ordinal));
    }

    [Fact]
    public void A_view_that_the_server_does_not_know_pays_nothing()
    {
        var show = RewardMoney.ShowMoneyRewardVideo("adMoney5");
        Assert.True(Host.RunUntil(() => Scenes.Find(Rewarded) != null));
        // The server goes away while the video is open, so the view can't be confirmed when the
        // player closes it.
        StopServer();
        Api.SetToken(new WebApi.Token("ended", 0));
        Click(Rewarded);
        Assert.NotNull(Outcome(show));
        // A failed view also leaves the series where it was: the first video is still the next
        // one.
        Assert.Equal((50, "adMoney5"), (Get<MoneyService>().Money, RewardMoney.CurrentAdId));
    }

    [Fact]
    public void Adverts_between_screens_come_by_chance_and_never_for_VIPs()
    {
        Assert.False(Get<AdPageService>().CanShowPageAd());
        // The chances 0 and 1 make the outcome certain, so the test needs no luck.
        Configure(probability: "1");
        Assert.True(Get<AdPageService>().CanShowPageAd());
        Get<SelfInfo>().VipInfo = new VipInfo(Clock.Now.AddMinutes(1));
        Assert.False(Get<AdPageService>().CanShowPageAd());
        // Nobody clicks here, so the hint for a VIP has to be granted without waiting for an
        // advert.
        Assert.Null(Outcome(Get<SuggestAdService>().ShowAd()));
    }

    [Fact]
    public void Without_videos_there_is_no_hint_but_the_game_goes_on()
    {
        Configure(fake: "<fake hasRewardVideo='false' hasPageVideo='false' rewardRequestSuccess='false'/>");
        Assert.Equal(AdErrorStatus.INVALID, Assert.IsType<AdException>(Outcome(Get<SuggestAdService>().ShowAd())).ErrorStatus);
        Assert.Equal(AdErrorStatus.LOADING_FAULT, Assert.IsType<AdException>(Outcome(RewardMoney.RequestRewardedVideo())).ErrorStatus);
        // A missing page advert is no error, unlike a missing rewarded video. It leaves only a
        // line in the log, so the change of screens is not held up.
        Assert.Null(Outcome(Get<AdPageService>().ShowPageAd()));
        Assert.Contains("Info: Video not loaded and can't be showed", Log.Texts);
    }

    /// <summary>
    /// The rows show that neither the type nor the listed languages depend on case, that a language
    /// outside the list keeps its provider, and that a section without a type gives FAKE.
    /// </summary>
    [Theory]
    [InlineData("en-US", "type='admob' disabledAdMobLangs='russian, ENGLISH'", AdProviderType.NONE)]
    [InlineData("zh-CN", "type='AdMob' disabledAdMobLangs='ChineseSimplified'", AdProviderType.NONE)]
    [InlineData("lv-LV", "type='admob' disabledAdMobLangs='Russian'", AdProviderType.ADMOB)]
    [InlineData("en-US", "projectId='p'", AdProviderType.FAKE)]
    public void The_provider_depends_on_the_language(string language, string section, AdProviderType provider)
    {
        // The culture belongs to the thread and not to the test, so it is put back even if the
        // assertion fails.
        var before = CultureInfo.CurrentUICulture;
        CultureInfo.CurrentUICulture = new CultureInfo(language);
        try
        {
            Assert.Equal(provider, new AdConfig(Read($"<config><ad {section}/></config>").GetConfiguration("ad")).AdProviderType);
        }
        finally
        {
            CultureInfo.CurrentUICulture = before;
        }
    }

    private static Configuration Read(string xml)
    {
        var configuration = new Configuration();
        configuration.LoadXml(XmlUtils.Parse(xml));
        return configuration;
    }

    private static void Click(string advert) => Scenes.Find(advert)!.InChildren<Button>()!.OnClick.Raise();

    /// <summary>Waits for the advert, clicks it away and gives the outcome.</summary>
    private Exception? Watch(IPromise show, string advert)
    {
        // Click needs an advert that is already in the scene, so it has to wait for it.
        Assert.True(Host.RunUntil(() => Scenes.Find(advert) != null));
        Click(advert);
        return Outcome(show);
    }

    private void Configure(string probability = "0", string fake = "")
    {
        // The configuration is replaced first, because the next line hands its advert part to the
        // service.
        Config.Init(Read($"<config apiUrl='{Server.Address}' probabilityPageAd='{probability}'><ad projectId='local'>{fake}</ad></config>"));
        Get<IAdService>().Init(Config.AdConfig, $"{Get<SelfInfo>().User!.Id}", appKeyEnabled: true);
    }
}
