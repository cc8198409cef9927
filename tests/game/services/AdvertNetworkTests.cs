/*
 * Checks when a rewarded video pays, for each way in which the imitated advert network can behave.
 * The theory drives the advert services directly through the nested Game, which signs a player in,
 * adds the advert and starts the advert service before Watch shows it. The other test plays the
 * whole game and closes the video for a hint at once, to see the message for the player.
 */
using GameServer;

namespace Noxel.Tests.Game.Services;

/// <summary>A video that pays five buttons, from the advert network that a real server imitates. A new player has 50 buttons.</summary>
public class AdvertNetworkTests
{
    /// <summary>
    /// Rows with 0 seconds are those in which no video opens at all. Six seconds are enough for the
    /// reward and two are not, while Unpaid gives nothing even after six.
    /// </summary>
    [Theory]
    [InlineData(AdvertMode.On, 6, "", 55)]
    [InlineData(AdvertMode.On, 2, "INVALID", 50)]
    [InlineData(AdvertMode.Late, 6, "", 55)]
    [InlineData(AdvertMode.Empty, 0, "LOADING_FAULT", 50)]
    [InlineData(AdvertMode.Silent, 0, "LOADING_FAULT", 50)]
    [InlineData(AdvertMode.Broken, 0, "UNKNOWN", 50)]
    [InlineData(AdvertMode.Unpaid, 6, "INVALID", 50)]
    public void A_video_pays_only_if_it_was_watched_and_the_network_confirms_it(AdvertMode mode, int secondsWatched, string outcome, int money)
    {
        using var game = new Game(mode);
        Assert.Equal((outcome, money), game.Watch(secondsWatched));
    }

    [Fact]
    public void A_player_who_closes_the_video_for_a_hint_is_told_why_he_gets_none()
    {
        using var run = new GameRun(options => options with { Adverts = AdvertMode.On });
        new HousePlayer(run).BeginNight(LevelDifficulty.EASY);
        run.WaitFor(() => Scenes.Find("pfSuggestButton")!.Get<Button>()!.Interactable);
        run.Hands.Press(Key.Tab);
        run.Frames(3);
        run.Click("pfSuggestButton");
        run.WaitFor(() => Scenes.FindFirst<TrialAdvert>() != null);
        Scenes.FindFirst<TrialAdvert>()!.Object.InChildren<Button>()!.OnClick.Raise();
        run.WaitFor(() => Scenes.FindFirst<AlertNotificationPanel>() != null);
        Assert.Equal("The advert was closed too early, or its network has not confirmed that you watched it.", Scenes.FindFirst<AlertNotificationPanel>()!.Object.InChildren<TextGraphic>()!.Text);
    }

    private sealed class Game : ServerFixture
    {
        public Game(AdvertMode mode) : base(adverts: mode, startTime: new DateTime(2026, 6, 1, 12, 0, 0, DateTimeKind.Utc))
        {
            MainThreadDispatcher.AddDispatcherToScene();
            SignIn();
            Assert.Null(Outcome(Get<SelfInfoService>().Update()));
            Get<DescriptorCollection<AdDescriptor>>().Put("adMoney5", new AdDescriptor { Id = "adMoney5", AdRewardType = AdRewardType.MONEY, Money = 5 });
            // The advert service needs the player's id, so it can start only after the sign-in and
            // the update above.
            Get<IAdService>().Init(Config.AdConfig, $"{Get<SelfInfo>().User!.Id}", appKeyEnabled: true);
            Frames(5);
        }

        /// <summary>Watches the video for so many seconds. Returns the error, if any, and the player's buttons on the server after it.</summary>
        public (string Outcome, int Money) Watch(int seconds)
        {
            var show = Get<AdRewardMoneyService>().ShowMoneyRewardVideo("adMoney5");
            // With 0 seconds there is no video to wait for or to close, and the promise must fail
            // by itself.
            if (seconds > 0)
            {
                Assert.True(Host.RunUntil(() => Scenes.FindFirst<TrialAdvert>() != null));
                // Counts 50 frames to a second, so six seconds are 300 frames.
                Frames(seconds * 50);
                Scenes.FindFirst<TrialAdvert>()!.Object.InChildren<Button>()!.OnClick.Raise();
            }
            // A video that ends without an error gives the empty text that the paid rows expect.
            var outcome = Outcome(show) is AdException error ? error.ErrorStatus.ToString() : "";
            Assert.Null(Outcome(Get<SelfInfoService>().Update()));
            return (outcome, Get<MoneyService>().Money);
        }
    }
}
