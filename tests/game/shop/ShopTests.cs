/*
 * Plays a customer in the menu's shop and in a level, and checks prices, switches, pockets and the
 * look of the house. Most steps go through Buy, which clicks a price and checks the result, and
 * Part, which finds an item's controls in the open shop dialog. OpenShop therefore has to come
 * before Open, Buy or Switch, unless a test shows the dialog itself. AgreesWithServer ends several
 * tests by loading the player's data again and comparing it with what the game held.
 */
using GameServer;

namespace Noxel.Tests.Game.Shop;

/// <summary>Shopping in the menu, against a real server. A new player has 50 buttons.</summary>
public sealed class ShopTests : IDisposable
{
    /// <summary>
    /// GameRun turns the season off by default, and here it is on. xUnit makes a new instance of
    /// the class for each test, so each has its own server and a player with the first 50 buttons.
    /// </summary>
    private readonly GameRun _run = new(options => options with { Season = SeasonMode.On });

    public ShopTests()
    {
        _run.WaitForMenu();
    }

    private static int Money => Get<MoneyService>().Money;

    public void Dispose() => _run.Dispose();

    [Fact]
    public void A_bought_item_is_paid_for_and_put_to_use_at_once()
    {
        _run.EarnButtons(350);
        OpenShop();
        Buy("boostSpeed");
        // 50 + 350 = 400 buttons, less 40 for the boost.
        Assert.Equal(360, Money);
        _run.WaitFor(() => Get<BoostService>().HasBoost("boostSpeed"));
        // Pockets without a boost hold "boostShop". The bought boost stands last, behind the two
        // that are still empty.
        Assert.Equal(["boostShop", "boostShop", "boostSpeed"], Get<BoostService>().GetBoosts().Select(boost => boost.BoostId));

        Open("decorShopCategory");
        Buy("wallGreen");
        Buy("wallRed");
        // Both wallpapers are for the hall, so the second replaces the first.
        _run.WaitFor(() => Get<RoomService>().HasDecor("wallRed") && !Get<RoomService>().HasDecor("wallGreen"));
        Assert.Equal((false, true), (Switch("wallGreen").IsOn, Switch("wallRed").IsOn));

        Open("skinShopCategory");
        Buy("skinAsh");
        _run.WaitFor(() => Get<SkinService>().HasSkin("skinAsh"));
        Assert.Equal((true, false), (Switch("skinAsh").IsOn, Switch("defaultSkin").IsOn));
        // Switching off the skin in use brings back the default one, so the player is never left
        // without a skin here.
        _run.Click(Switch("skinAsh").Object);
        _run.WaitFor(() => Get<SkinService>().HasSkin("defaultSkin"));
        Assert.Equal((false, true), (Switch("skinAsh").IsOn, Switch("defaultSkin").IsOn));

        // 360 less 30 for the green wallpaper and 200 for the red one and the skin together.
        // Changing back to the default skin has cost nothing.
        Assert.Equal(130, Money);
        AgreesWithServer();
        Assert.DoesNotContain("ERROR", _run.Log);
    }

    [Fact]
    public void Every_item_in_the_shop_can_be_bought_and_used()
    {
        _run.EarnButtons(750);
        _run.EarnButtons(750);
        OpenShop();
        var money = Money;
        // The items come from the shop's own descriptor, so one that is added there is tested
        // without a change here. Free items are left out because Buy needs a price to click.
        foreach (var category in Get<ShopDescriptor>().ShopCategoryDescriptors)
        {
            Open(category.Name + "ShopCategory");
            foreach (var item in category.ShopItemDescriptors.Where(item => !item.IsFree))
            {
                Buy(item.Id);
                _run.WaitFor(() => Switch(item.Id).IsOn);
                // The expected balance is lowered inside the check and carried to the next item:
                // 1550 becomes 1510 after a boost for 40. A wrong charge thus shows at the item
                // that caused it.
                Assert.Equal(money -= item.Price, Money);
            }
        }
        AgreesWithServer();
        Assert.DoesNotContain("ERROR", _run.Log);
    }

    [Fact]
    public void A_tab_opened_later_shows_which_items_the_player_can_afford_now()
    {
        OpenShop();
        // The money comes while the shop is open and before the skin tab is, so a tab that relied
        // on the balance at opening, 50 instead of 150, would be caught.
        _run.EarnButtons(100);
        Open("skinShopCategory");
        // The speed boost costs 40 and can be paid before and after, so its plate is the sample
        // for "affordable". The second skin must look different, as it is still too dear.
        Assert.Equal(Plate("boostSpeed"), Plate("skinAsh"));
        Assert.NotEqual(Plate("boostSpeed"), Plate("skinCrimson"));

        static Sprite? Plate(string item) => Part(item, "PriceButton").Get<Image>()!.Sprite;
    }

    [Fact]
    public void A_purchase_that_fails_changes_nothing_and_can_be_tried_again()
    {
        OpenShop();
        _run.Outage.At = "shop/buyBoost";
        // Buy can't be used for this click, since it expects the purchase to succeed.
        _run.Click(Part("boostTrap", "PriceButton"));
        _run.WaitFor(() => Get<DialogManager>().IsDialogReady(typeof(ErrorDialog)));
        _run.Outage.At = null;
        Assert.Equal(50, Money);
        // A lock left behind by the failed call would keep the player from trying again.
        Assert.False(Get<OverlayManager>().HasLock());
        Get<DialogManager>().Hide(Get<DialogManager>().GetDialog<ErrorDialog>()!);
        _run.WaitFor(() => !Get<DialogManager>().HasDialog<ErrorDialog>());
        _run.Frames(50);
        Buy("boostTrap");
        // The boost costs 30, so 50 - 30 = 20 shows that the failed attempt took no money.
        Assert.Equal(20, Money);
        AgreesWithServer();

        // The player still owns his items when the server can't be reached.
        _run.Outage.At = "inventory/get";
        var failed = false;
        // The load is expected to fail. Waiting for the flag makes sure that the check below sees
        // the inventory after the failure and not before it.
        Get<InventoryService>().InitInventoryModel().Catch(_ => { failed = true; });
        _run.WaitFor(() => failed);
        Assert.True(Get<InventoryService>().Inventory.HasItem("boostTrap"));
    }

    [Fact]
    public void When_the_answers_to_a_purchase_are_lost_the_shop_still_shows_what_is_owned_and_paid_once()
    {
        OpenShop();
        Open("decorShopCategory");
        (_run.Outage.At, _run.Outage.AnswersLost) = ("shop/buyDecor", true);
        _run.Click(Part("wallGreen", "PriceButton"));
        // Both must hold together: the player is told of the error, and the item already shows its
        // switch because the server did sell it.
        _run.WaitFor(() => Get<DialogManager>().IsDialogReady(typeof(ErrorDialog)) && Switch("wallGreen").Object.Active);
        // Paid once, although the game had to repeat the call.
        Assert.Equal(20, Money);
        AgreesWithServer();
    }

    [Fact]
    public void What_is_bought_shows_in_the_house()
    {
        _run.EarnButtons(500);
        OpenShop();
        Buy("boostSpeed");
        Buy("boostTrap");
        Open("decorShopCategory");
        Buy("wallRed");
        Open("skinShopCategory");
        Buy("skinCrimson");
        // Bought items are put to use a little after the purchase. The level must not start before
        // that, or it could be built without them.
        _run.WaitFor(() => Get<BoostService>().GetBoosts()[^1].BoostId == "boostTrap" && Get<SkinService>().HasSkin("skinCrimson") && Get<RoomService>().HasDecor("wallRed"));
        StartLevel(() => Get<SessionService>().CreateSession(Get<SessionBuilder>().Build(new GameSettings { LevelDifficulty = LevelDifficulty.NORMAL })));
        Assert.StartsWith("pfMonsterCrimson", Get<NoxelWorld>().Monster!.Name);
        Assert.Equal("mtWallRed", Get<NoxelWorld>().GetObjectByName("pfWallpaperHall")!.Get<Renderer>()!.Material!.Name);
        Assert.NotEqual("mtWallBlue", Get<NoxelWorld>().GetObjectByName("pfWallpaperBedroom")!.Get<Renderer>()!.Material!.Name);

        // Key 4 shows the boosts in place of the tools. Keys 1 to 3 then use them: an empty pocket, speed, a trap.
        Strike(Key.Digit4);
        // Taken before the boost is used, as the measure for the faster speed now and for the
        // normal speed at the end.
        var walking = Player.MoveSpeed;
        Strike(Key.Digit2);
        // The second press must not add to the first: the speed stays at 1.5 times walking and
        // doesn't become 1.5 * 1.5 = 2.25 times.
        Strike(Key.Digit2);
        Assert.Equal(walking * 1.5f, Player.MoveSpeed, 0.001f);
        Strike(Key.Digit3);
        _run.WaitFor(() => Get<ToolService>().Tool != null);
        // Choosing the trap only puts it in the player's hand. Its slot is given up once the trap
        // has been charged.
        Get<PlayerTrapToolService>().ChargeTrap();
        _run.WaitFor(() => Slots<ToolBoostSlot>().Count == 0);
        Assert.Equal((2, 1), (Slots<ShopBoostSlot>().Count, Slots<ModificationBoostSlot>().Count));
        // The other boosts have kept their keys.
        Assert.Equal([typeof(ShopBoostSlot), typeof(ModificationBoostSlot), typeof(ShopBoostSlot)], Slots<SessionBoostSlot>().Select(slot => slot.GetType()));

        // An empty pocket opens the shop and pauses the level. The boost that is working now can't be bought.
        Strike(Key.Digit1);
        _run.WaitForDialog<ShopDialog>();
        // The time scale of 0 is the pause. The speed boost is at work and has no price to click,
        // while the used trap can be bought again.
        Assert.Equal((0, false, true), (Clock.TimeScale, Part("boostSpeed", "PriceButton").ActiveInScene, Part("boostTrap", "PriceButton").ActiveInScene));
        _run.Click(Get<DialogManager>().GetDialog<ShopDialog>()!.Object.RequireChildRecursive("CloseButton"));
        _run.WaitFor(() => Clock.TimeScale > 0);
        // If the level was already paused, it stays so when the shop is closed.
        Get<PauseService>().Pause();
        Get<DialogManager>().Show<ShopDialog>(ShopDialog.START_TAB, ShopDialog.PANEL_BOOST);
        _run.WaitForDialog<ShopDialog>();
        _run.Click(Get<DialogManager>().GetDialog<ShopDialog>()!.Object.RequireChildRecursive("CloseButton"));
        _run.WaitFor(() => !Get<DialogManager>().HasAnyDialog());
        Assert.Equal(0, Clock.TimeScale);
        Get<PauseService>().ResumeGame();
        // Once time runs again the speed boost ends, and its pocket becomes the third empty one.
        _run.WaitFor(() => Slots<ShopBoostSlot>().Count == 3);
        Assert.Equal(walking, Player.MoveSpeed);
        // Used boosts must leave the inventory too, or the server would still count them as owned.
        _run.WaitFor(() => Get<InventoryService>().Inventory.Items.TrueForAll(item => item.Type != InventoryType.BOOST));
        AgreesWithServer();
    }

    [Fact]
    public void Boosts_that_do_not_work_on_a_level_are_not_sold_there()
    {
        Get<ChristmasChallengeService>().MakeBannerDialogShowed();
        StartLevel(() => Get<SessionService>().CreateSession(Get<SessionBuilder>().Build(new GameSettings
        {
            LevelDifficulty = LevelDifficulty.NIGHTMARE, Options = Get<GameDescriptor>().RequireLevelDescriptor(LevelDifficulty.NIGHTMARE).LevelOptions!,
        })));
        // The level's own options decide what is sold, so they are passed to the session above.
        // Back in the menu no level limits the choice.
        Assert.Equal("boostSpeed", Sold());
        Get<SessionService>().CloseSession();
        Get<NavigationService>().LoadMenuScreen(showAd: false, showAdvice: false).Done();
        _run.WaitForMenu();
        Assert.Equal("boostSpeed boostStunGun boostTrap", Sold());

        string Sold()
        {
            Get<DialogManager>().Show<ShopDialog>(ShopDialog.START_TAB, ShopDialog.PANEL_BOOST);
            _run.WaitForDialog<ShopDialog>();
            // An item counts as sold when its price button is active. The ids keep the
            // descriptor's order, which the expected texts rely on.
            return string.Join(' ', Get<ShopDescriptor>().GetShopItemsByShopCategory("boost").Select(item => item.Id).Where(id => Part(id, "PriceButton").Active));
        }
    }

    [Fact]
    public void Before_the_first_game_the_player_chooses_the_monsters_look()
    {
        _run.EarnButtons(100);
        Get<DialogManager>().Show<StartGameDialog>();
        _run.WaitForDialog<StartGameDialog>();
        _run.Click(Get<DialogManager>().GetDialog<StartGameDialog>()!.Object.RequireChildRecursive("StartButtonOptions"));
        _run.WaitForDialog<SelectSkinDialog>();
        // The skin is chosen in SelectSkinDialog and not in the shop, so Part, which searches
        // ShopDialog, would not find it.
        _run.Click(Get<DialogManager>().Object.RequireChildRecursive("skinAsh").RequireChildRecursive("PriceButton"));
        _run.WaitFor(() => Get<SkinService>().HasSkin("skinAsh"));
        // The screen is locked during the purchase, and the click that starts the level must wait
        // for its end.
        _run.WaitFor(() => !Get<OverlayManager>().HasLock());
        StartLevel(() => _run.Click(Get<DialogManager>().Object.RequireChildRecursive("SelectButton")));
        Assert.StartsWith("pfMonsterAsh", Get<NoxelWorld>().Monster!.Name);
    }

    private static List<T> Slots<T>() where T : SessionBoostSlot => Scenes.FindFirst<SessionBoostersPanel>()!.Object.AllInChildren<T>();

    private static PlayerMoveController Player => Get<NoxelWorld>().Player!.Object.Get<PlayerMoveController>()!;

    /// <summary>
    /// Runs the given action and waits until the session has started. The listener is added first,
    /// so that the event is not missed if the action raises it at once.
    /// </summary>
    private void StartLevel(Action start)
    {
        var started = false;
        Get<SessionService>().AddListener<SessionStartEvent>(SessionStartEvent.STARTED, _ => started = true);
        start();
        _run.WaitFor(() => started);
        _run.Frames(20);
    }

    private void Strike(Key key)
    {
        _run.Hands.Press(key);
        _run.Frames(2);
        _run.Hands.Release(key);
        // Tools and boosts change places within half a second.
        _run.Frames(40);
    }

    private static T Get<T>() => AppContext.Resolve<T>();

    /// <summary>
    /// Needs the shop dialog to be open. It finds hidden objects as well, which the tests depend
    /// on: an item's price and its switch are not shown together, and items on a closed tab can be
    /// read too.
    /// </summary>
    private static SceneObject Part(string item, string name) =>
        Get<DialogManager>().GetDialog<ShopDialog>()!.Object.RequireChildRecursive(item, true).RequireChildRecursive(name, true);

    private static ToggleButton Switch(string item) => Part(item, "ToggleApplyItem").Get<ToggleButton>()!;

    private void AgreesWithServer()
    {
        // What the game believes is noted before the update, which replaces it with the server's
        // data.
        var (money, items) = (Money, Items());
        var loaded = false;
        Get<SelfInfoService>().Update().Done(() => { loaded = true; });
        // The finished update alone is not taken as enough, as the number of items must match as
        // well. If it never does, the wait fails.
        _run.WaitFor(() => loaded && Get<InventoryService>().Inventory.Items.Count == items.Count);
        Assert.Equal(money, Money);
        Assert.Equal(items, Items());

        // Sorted, so that another order from the server is no difference.
        static List<string> Items() => [.. Get<InventoryService>().Inventory.Items.Select(item => $"{item.ItemId} {item.Type} {item.Count}").Order()];
    }

    private void OpenShop()
    {
        // The shop opens after a player's first game. Then the season's banner would come, too, and cover it.
        Assert.Null(Scenes.Find("ShopButton"));
        Get<TechSettingsService>().IncreasePlayCount();
        Get<ChristmasChallengeService>().MakeBannerDialogShowed();
        // The menu is loaded anew, since the button that was missing above appears only after the
        // play count has gone up.
        Get<NavigationService>().LoadMenuScreen(showAd: false, showAdvice: false).Done();
        _run.WaitForMenu();
        _run.Click("ShopButton");
        _run.WaitForDialog<ShopDialog>();
    }

    private void Open(string tab)
    {
        _run.Click(Get<DialogManager>().GetDialog<ShopDialog>()!.Object.RequireChildRecursive("TabContainer").RequireChildRecursive(tab));
        _run.Frames(5);
    }

    /// <summary>
    /// Expects an item that is not owned yet and can be paid for. On return it is owned, in use and
    /// shows its switch instead of the price.
    /// </summary>
    private void Buy(string item)
    {
        var price = Part(item, "PriceButton");
        // Two quick clicks buy once, and the second one doesn't reach the switch that comes in place of the price.
        _run.Click(price);
        _run.Click(price);
        _run.WaitFor(() => !Get<OverlayManager>().HasLock());
        // The item must be in use as soon as the screen is unlocked, since the player can click the switch from then on.
        Assert.True(Switch(item).IsOn);
        Assert.True(Get<InventoryService>().Inventory.HasItem(item), _run.Log);
        Assert.Equal((false, true), (price.Active, Switch(item).Object.Active));
        _run.Frames(30);
    }
}
