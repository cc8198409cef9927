/*
 * Checks how the shop and the hints behave with and without a store or an advert network. Each
 * test starts a whole game whose options choose the two, and works through the visible buttons.
 * The properties at the end look up the dialog, the hint button, its price and the arrow anew at
 * each read, so they follow the scene as it changes.
 */
using GameServer;

namespace Noxel.Tests.Game.Shop;

/// <summary>The game as it is shipped, and the same with a store or an advert network. A new player has 50 buttons.</summary>
public sealed class MoreButtonsTests
{
    private const string Poor = "You don't have enough buttons.";

    /// <summary>
    /// The columns are the store, the adverts, the number of packs on offer, whether videos are
    /// offered, and the answer to a player who is short of buttons. With neither source, the answer
    /// sends the player to look for buttons in the house.
    /// </summary>
    [Theory]
    [InlineData(StoreMode.Off, AdvertMode.Off, 0, false, Poor + " You find more of them while you play.")]
    [InlineData(StoreMode.Open, AdvertMode.Off, 4, false, Poor)]
    [InlineData(StoreMode.Off, AdvertMode.On, 0, true, Poor)]
    public void The_shop_offers_buttons_only_if_there_is_a_store_or_an_advert_network(StoreMode store, AdvertMode adverts, int packs, bool films, string answer)
    {
        using var run = new GameRun(options => options with { Store = store, Adverts = adverts });
        run.WaitForStart();
        Get<TechSettingsService>().IncreasePlayCount();
        // The game is opened again after the play count was raised, so the menu is built for a
        // player who has played before.
        run.OpenAgain();
        run.WaitForMenu();
        var sold = packs > 0 || films;
        // The pattern is tested first and its result compared with sold. If nothing is sold, a
        // missing button and a hidden one are both right.
        run.WaitFor(() => Scenes.Find("BuyButtons") is { ActiveInScene: true } == sold);
        run.Click("ShopButton");
        run.WaitForDialog<ShopDialog>();
        run.Frames(20);
        // The tab for buttons is the fourth and appears only if there is something to sell.
        Assert.Equal(sold ? 4 : 3, Dialog.AllInChildren<ShopTabButton>().Count);

        run.Click(Dialog.RequireChildRecursive("boostStunGun").RequireChildRecursive("PriceButton"));
        run.WaitFor(() => Scenes.FindFirst<MoneyNotificationPanel>() != null);
        run.Frames(50);
        Assert.Equal(answer, Scenes.FindFirst<MoneyNotificationPanel>()!.Object.InChildren<TextGraphic>()!.Text);
        // The failed purchase opens a shop that shows only ways to get buttons, but just where
        // there are any.
        Assert.Equal(sold, Scenes.FindAll<ShopDialog>().Exists(shop => shop.OnlyMoney));
        Assert.Equal((packs, films ? 1 : 0), (Scenes.FindAll<BillingButtonsPanel>().Count, Scenes.FindAll<BillingAdvertisingPanel>().Count));
        Assert.DoesNotContain("ERROR", run.Log);
    }

    [Fact]
    public void Hints_are_free_but_there_is_a_pause_between_them()
    {
        using var run = new GameRun();
        new HousePlayer(run).BeginNight(LevelDifficulty.EASY);
        // A short pause lets the test wait for its end, and without the monster the night isn't
        // cut short meanwhile.
        Get<DescriptorCollection<AdDescriptor>>().Require(SuggestAdService.SUGGEST_AD).Cooldown = 12;
        Get<MonsterService>().MonsterEnabled = false;
        run.Hands.Press(Key.Tab);
        run.Frames(3);
        Assert.Equal("free", Price);
        AskForHint();
        Assert.True(ArrowShown);
        // Another click shows the same hint again, for a player who has missed it.
        AskForHint();
        Assert.Equal("free", Price);
        // The pause begins when the hint ends and not when it is asked for, which is why the
        // second click above was still free.
        Get<SuggestHandlerManager>().Cancel();
        run.Frames(2);
        Assert.Equal("0:12", Price);
        // A player who asks again too soon is told how long he has to wait.
        AskForHint();
        Assert.False(ArrowShown);
        run.WaitFor(() => Scenes.FindAll<UILabel>().Exists(label => label.StyledText == "Too soon. The house helps again in 0:12."));
        run.WaitFor(() => Price == "free");
        AskForHint();
        Assert.True(ArrowShown);

        Get<SuggestHandlerManager>().Cancel();
        run.Frames(2);
        run.WaitFor(() => Price == "free");
        // Without a current rule there is nothing to advise, and the player is told so although
        // the hint is free.
        Get<SuggestRuleRepository>().SetCurrentRule(null, -1);
        AskForHint();
        run.WaitFor(() => Scenes.FindAll<UILabel>().Exists(label => label.StyledText == "Even the house has no advice right now."));

        void AskForHint()
        {
            run.Click("pfSuggestButton");
            run.Frames(2);
        }
    }

    [Fact]
    public void With_an_advert_network_a_hint_costs_a_video_and_the_level_is_paused_meanwhile()
    {
        // This clock stands still until the test moves it, so the length of the advert doesn't
        // depend on the speed of the machine.
        var time = new PassingTime(DateTimeOffset.UtcNow);
        using var run = new GameRun(options => options with { Adverts = AdvertMode.On, Clock = time });
        new HousePlayer(run).BeginNight(LevelDifficulty.EASY);
        run.WaitFor(() => HintButton.Interactable);
        run.Hands.Press(Key.Tab);
        run.Frames(3);
        Assert.Equal("for an advert", Price);
        run.Click("pfSuggestButton");
        run.WaitFor(() => Scenes.FindFirst<TrialAdvert>() != null);
        Assert.Equal(0, Clock.TimeScale);
        run.Frames(300);
        // The frames let the game run on, but only this step moves the advert's clock. The button
        // that closes it is clicked after six seconds have passed there.
        time.Now += TimeSpan.FromSeconds(6);
        run.Click(Scenes.FindFirst<TrialAdvert>()!.Object.RequireChildRecursive("Button"));
        run.WaitFor(() => ArrowShown);
        // The level runs again, and the video has paid for one hint only, so the next costs an
        // advert again.
        Assert.Equal((1, "for an advert"), (Clock.TimeScale, Price));
    }

    private static SceneObject Dialog => Get<DialogManager>().GetDialog<ShopDialog>()!.Object;
    private static Button HintButton => Scenes.Find("pfSuggestButton")!.Get<Button>()!;
    private static string Price => HintButton.Object.RequireChildRecursive("SuggestPrice").Get<UILabel>()!.StyledText!;
    /// <summary>
    /// False both when the arrow isn't in the scene and when it is there but hidden.
    /// </summary>
    private static bool ArrowShown => Scenes.Find("SuggestWorldArrow") is { ActiveInScene: true };

    private static T Get<T>() => AppContext.Resolve<T>();
}
