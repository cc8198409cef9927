/*
 * Checks when an advert interrupts a level and when the level goes on. Begin configures the
 * adverts and cuts the cooldown to 20 seconds. Play then reports the start of an iteration and
 * lets time pass. The clock's time scale shows the result: 0 while the level is halted, 1 while it
 * runs. For an advert network, BeginWithNetwork puts a scripted source in its place, and the test
 * itself tells the events of the advert.
 */
using Framework.Tests;
using static Ad.Service.Clever.AdMediationEvent;

namespace Noxel.Tests.Game.Services;

/// <summary>In these tests an advert comes after 20 seconds of play. It is announced five seconds before.</summary>
public class SessionAdTests() : LevelFixture("")
{
    private readonly ScriptedMediation _source = new();

    [Theory]
    [InlineData("<ad projectId='local'/>", false, true)]
    [InlineData("<ad projectId='local'/>", true, false)]
    [InlineData("<ad type='none'/>", false, false)]
    public void A_long_game_is_paused_for_an_advert_unless_the_player_is_spared(string adverts, bool allFree, bool halts)
    {
        Begin(adverts);
        Session.AllFree = allFree;
        Play(19);
        Assert.Equal(1, Clock.TimeScale);
        // 19 seconds are just short of the cooldown and 21 just past it, so the halt must fall
        // between the two checks.
        Seconds(2);
        Assert.Equal(halts ? 0 : 1, Clock.TimeScale);
        if (!halts) return;
        Hands.Click(Scenes.Find("pfAdInterstitialDialog")!.InChildren<Button>()!.Object);
        Seconds(1);
        Assert.Equal(1, Clock.TimeScale);
    }

    [Fact]
    public void No_advert_comes_during_the_tutorial()
    {
        Begin("<ad projectId='local'/>");
        var tutorials = DescriptorRegistry.Instance.RequireCollection<TutorialDescriptor>(Descriptors.TUTORIAL);
        tutorials.Clear();
        tutorials.Put("startTutorial", (TutorialDescriptor)DescriptorReader.ReadCollection("""
            <tutorials><tutorial id="startTutorial"><tutorialStep id="look"><tutorialCondition type="waitTime"><param name="duration" value="40"/></tutorialCondition></tutorialStep></tutorial></tutorials>
            """, typeof(TutorialDescriptor))["startTutorial"]);
        Get<TutorialService>().Run().Done();
        // Sixty seconds are three times the cooldown, so an advert would have come by now if the
        // tutorial didn't hold it back.
        Play(60);
        Assert.Equal((true, 1), (Get<TutorialService>().TutorialActive, Clock.TimeScale));
    }

    [Theory]
    // The advert is closed after a minute.
    [InlineData(60, Shown, Closed)]
    [InlineData(0, FailedToShow)]
    // The advert never opens.
    [InlineData(9)]
    public void The_level_is_paused_until_the_advert_is_closed_or_fails(int seconds, params AdMediationEvent[] events)
    {
        BeginWithNetwork();
        Play(21);
        Assert.Equal(0, Clock.TimeScale);
        // All events but the last are told at once, and the last only after the wait. With 60,
        // Shown comes first, the level stays halted for 59 seconds, and Closed ends the halt. With
        // 9 and no events, the level is still halted after 8 seconds and runs after 10, so the
        // game stops waiting by itself.
        _source.Say(AdFormat.Interstitial, [.. events.SkipLast(1)]);
        Seconds(seconds - 1);
        Assert.Equal(0, Clock.TimeScale);
        _source.Say(AdFormat.Interstitial, [.. events.TakeLast(1)]);
        Seconds(2);
        Assert.Equal(1, Clock.TimeScale);
        // A second event about the same advert must not end another pause.
        Get<PauseService>().Pause();
        _source.Say(AdFormat.Interstitial, Closed);
        Seconds(1);
        Assert.Equal(0, Clock.TimeScale);
    }

    [Fact]
    public void No_advert_comes_while_the_player_has_paused_the_game()
    {
        BeginWithNetwork();
        Play(17);
        Get<PauseService>().Pause();
        // 17 and 10 seconds would pass the cooldown of 20, but the player's own pause keeps the
        // advert from being asked for.
        Seconds(10);
        Assert.DoesNotContain("show Interstitial", _source.Asked);
        Assert.Equal(0, Clock.TimeScale);
        Get<PauseService>().ResumeGame();
        Seconds(10);
        Assert.Equal(1, Clock.TimeScale);
    }

    /// <summary>
    /// The source must be registered before Begin, where the advert service is initialized and
    /// would otherwise get the real network. Only then can the source report that it is ready and
    /// has an advert loaded. The frames at the end let these events be handled.
    /// </summary>
    private void BeginWithNetwork()
    {
        MainThreadDispatcher.AddDispatcherToScene();
        Container.OverrideSingleton<IAdMediation>(() => _source);
        Begin("<ad type='clever'><clever hasPage='true'/></ad>");
        _source.Initialized(true, null);
        _source.Say(AdFormat.Interstitial, Loaded);
        Frames(3);
    }

    private void Begin(string adverts)
    {
        var configuration = new Configuration();
        configuration.LoadXml(XmlUtils.Parse($"<config probabilityPageAd='1'>{adverts}</config>"));
        Config.Init(configuration);
        Get<IAdService>().Init(Config.AdConfig, "1", appKeyEnabled: true);
        // Set after the configuration, as the 19 and 21 seconds in the tests rest on this value.
        Get<DescriptorCollection<SessionAdDescriptor>>().Require("normal").Cooldown = 20;
    }

    /// <summary>
    /// The event alone starts the count of play time, without a real iteration. To let more time
    /// pass in the same iteration, call Seconds, since another Play would report a new start.
    /// </summary>
    private void Play(float seconds)
    {
        Get<IterationService>().Dispatch(new IterationEvent(IterationEvent.STARTED, false));
        Seconds(seconds);
    }
}
