/*
 * Drives purchases for real money from the first click to the credited buttons, against a server
 * with an imitated store. The fixture's constructor signs in and opens the store. A test then
 * starts a purchase, presses a button in the store's dialog with Pay and compares the balance in
 * the game and on the server. Tests share two things through the fixture: Outage, through which
 * web calls pass so that a chosen one can fail, and Heard, which keeps the purchase events in
 * order. StoreModeTests wraps the same fixture in a nested class, because each of its cases needs
 * another store mode.
 */
using GameServer;
using Newtonsoft.Json.Linq;

namespace Noxel.Tests.Game.Services;

/// <summary>Buying for money, in the store that a real server imitates. A new player has 50 buttons.</summary>
public abstract class PurchaseFixture : ServerFixture
{
    private static readonly string[] _products = ["vip", "buttons100", "buttons500"];

    /// <summary>
    /// Outage is installed before SignIn and Open, so their requests already pass through it and
    /// are recorded in its calls.
    /// </summary>
    private protected PurchaseFixture(StoreMode store) : base(store: store)
    {
        Web.Handler = Outage;
        _ = new SceneObject("OverlayContainer", ui: true);
        SignIn();
        Open();
    }

    protected Outage Outage { get; } = new();

    /// <summary>Events of purchases, in their order.</summary>
    protected List<string> Heard { get; } = [];

    protected static int Money => Get<MoneyService>().Money;

    /// <summary>
    /// The handler is static and would outlive this test, so it is removed before the base class
    /// takes the rest down.
    /// </summary>
    public override void Dispose()
    {
        Web.Handler = null;
        base.Dispose();
    }

    /// <summary>Opens the store, as the start of the game does.</summary>
    protected void Open()
    {
        // The game knows a product as "buttons100", the store as "noxel.buttons100". Purchases are
        // started with the first form, while the events in Heard carry the second.
        foreach (var id in _products)
            Get<DescriptorCollection<BillingProductDescriptor>>().Put(id, new BillingProductDescriptor { Id = id, StoreProductId = "noxel." + id });
        Get<DescriptorCollection<ButtonsPackDescriptor>>().Put("pack100", new ButtonsPackDescriptor { Id = "pack100", ProductId = "buttons100", Count = 100 });
        Get<DescriptorCollection<ButtonsPackDescriptor>>().Put("pack500", new ButtonsPackDescriptor { Id = "pack500", ProductId = "buttons500", Count = 500, Bonus = 50 });
        Assert.Null(Outcome(Get<SelfInfoService>().Update()));
        Get<SelfInfoService>().Configure();
        // The listeners are added before PurchaseService is resolved and before the wait below, so
        // events about orders left open by an earlier run are caught as well.
        foreach (var name in new[] { BillingPurchaseEvent.CONFIRMED, BillingPurchaseEvent.RESTORED })
            Get<BillingService>().AddListener<BillingPurchaseEvent>(name, evt => Heard.Add($"{evt.Name} {evt.ProductId}"));
        Get<PurchaseService>();
        // The reason is set when initialization ends, whether it went well or not. With
        // StoreMode.Off it becomes NO_PRODUCTS_AVAILABLE, so this wait ends there too.
        Assert.True(Host.RunUntil(() => Get<BillingService>().InitializeReason != null));
    }

    protected static IPromise BuyPack(string id = "pack100") => Get<ButtonsShopService>().BuyButtonsPack(id);

    /// <summary>Clicks a button in the store's dialog. Returns the error of the purchase, or null.</summary>
    protected Exception? Pay(IPromise purchase, string button = "BuyButton")
    {
        // The button has to be pressed before the outcome is awaited, because the purchase stands
        // still until the buyer answers the dialog.
        Press(button);
        return Outcome(purchase);
    }

    protected void Press(string button)
    {
        // The dialog appears some frames after the purchase has begun. If it never does, the last
        // 20 log lines become the failure message.
        Assert.True(Host.RunUntil(() => Scenes.Find(IFakeStoreDialog.CanvasName) != null), string.Join('\n', Log.Texts.TakeLast(20)));
        Scenes.Find(IFakeStoreDialog.CanvasName)!.RequireChildRecursive(button).Get<Button>()!.OnClick.Raise();
    }

    /// <summary>Checks the player's buttons, in the game and on the server.</summary>
    protected void AgreesWithServer(int money)
    {
        // The frames let a late change of the balance arrive. The first comparison reads what the
        // game believes. Update then loads the player from the server, so buttons that were added
        // only in the game would fail the second one.
        Frames(20);
        Assert.Equal(money, Money);
        Assert.Null(Outcome(Get<SelfInfoService>().Update()));
        Assert.Equal(money, Money);
    }
}

public sealed class PurchaseTests() : PurchaseFixture(StoreMode.Open)
{
    [Fact]
    public void Players_get_the_buttons_and_the_VIP_time_that_they_pay_for()
    {
        var offer = Get<PurchaseService>().GetBillingProduct("buttons500")!;
        Assert.Equal(("$3.99", 3.99m, "USD"), (offer.LocalizedPriceString, offer.LocalizedPrice, offer.CurrencyType.ToString()));
        Assert.Null(Pay(BuyPack("pack500")));
        // The 50 buttons of a new player, 500 from the pack and its bonus of 50 make 600.
        AgreesWithServer(600);
        Assert.Null(Pay(Get<VipService>().UpdateVip()));
        Assert.True(Host.RunUntil(() => Get<SelfInfo>().VipActive));
        Assert.Equal(["BillingPurchaseConfirmed noxel.buttons500", "BillingPurchaseConfirmed noxel.vip"], Heard);
    }

    [Fact]
    public void Closing_the_stores_dialog_buys_nothing()
    {
        // A closed dialog ends the purchase with an exception whose Canceled is true, which sets
        // it apart from a failure. The purchase after it shows that a cancelled one doesn't block
        // the next.
        Assert.True(Assert.IsType<BillingPurchaseException>(Pay(BuyPack(), "CancelButton")).Canceled);
        AgreesWithServer(50);
        Assert.Null(Pay(BuyPack()));
        AgreesWithServer(150);
    }

    [Fact]
    public void The_store_speaks_the_language_that_the_buyer_has_chosen_last()
    {
        // The language changes after Open, so the title can be Russian only if the store asks for
        // the language at the purchase and not once at its start.
        Get<L10nService>().Lang = Lang.RU;
        var purchase = BuyPack();
        Assert.True(Host.RunUntil(() => Scenes.Find(IFakeStoreDialog.CanvasName) != null));
        Assert.Equal("Горсть пуговиц", Scenes.Find(IFakeStoreDialog.CanvasName)!.RequireChildRecursive("Title").Get<TextGraphic>()!.Text);
        Pay(purchase, "CancelButton");
    }

    [Fact]
    public void A_second_purchase_joins_the_one_that_runs()
    {
        var first = Get<PurchaseService>().Buy("buttons100");
        // While a purchase runs, BuyVip returns the running promise and starts nothing. So there
        // is one dialog, only the buttons are paid for, and VIP stays off.
        Assert.Same(first, Get<PurchaseService>().BuyVip());
        Assert.Null(Pay(first));
        // A second dialog would need some frames to show up, so its absence is checked only after
        // 50.
        Frames(50);
        Assert.Null(Scenes.Find(IFakeStoreDialog.CanvasName));
        AgreesWithServer(150);
        Assert.False(Get<SelfInfo>().VipActive);
    }

    [Theory]
    [InlineData("store/pay")]
    [InlineData("purchase/validate")]
    public void When_an_answer_is_lost_the_next_try_brings_what_was_paid(string call)
    {
        (Outage.At, Outage.AnswersLost) = (call, true);
        Assert.False(Assert.IsType<BillingPurchaseException>(Pay(BuyPack())).Canceled);
        Outage.At = null;
        var again = BuyPack();
        // If the store's answer was lost, the game doesn't know the order yet and the store asks once more.
        Assert.Null(call == "store/pay" ? Pay(again) : Outcome(again));
        // Two tries still bring 100 buttons and not 200: the payment of the first try is credited
        // once, whichever answer was lost.
        AgreesWithServer(150);
    }

    [Fact]
    public void A_purchase_fails_after_a_while_if_the_store_never_answers()
    {
        ((FakeStore)AppContext.Resolve<IStore>(BillingService.FAKE_STORE)).PatienceSeconds = 1;
        (Outage.At, Outage.Silent) = ("store/pay", true);
        // With a silent server only the store's patience, cut to one second above, can end the
        // purchase.
        Assert.NotNull(Pay(BuyPack()));
        Outage.At = null;
        Assert.Null(Pay(BuyPack()));
        AgreesWithServer(150);
    }

    [Fact]
    public void An_open_order_of_an_earlier_run_is_completed_and_not_taken_for_the_current_purchase()
    {
        // The payment goes through but its validation fails, so the order stays open on the server
        // for the next run.
        Outage.At = "purchase/validate";
        Assert.NotNull(Pay(BuyPack()));
        // Cleared so that the wait for two events below counts those of the new run only.
        Heard.Clear();
        BeginAnew();
        // The outage ends only after the restart, so the old run has no chance to complete the
        // order itself.
        Outage.At = null;
        SignIn();
        Open();
        // The new purchase starts while the old order is still being settled. The events of
        // buttons100 must not end it: it still waits for its own dialog, which Pay answers further
        // down.
        var other = BuyPack("pack500");
        Assert.True(Host.RunUntil(() => Heard.Count == 2));
        Assert.Equal(["BillingPurchaseConfirmed noxel.buttons100", "BillingPurchaseRestored noxel.buttons100"], Heard);
        Assert.Null(Pay(other));
        // 50 at the start, 100 from the old order and 550 from pack500 with its bonus make 700.
        AgreesWithServer(700);
    }

    [Fact]
    public void Nothing_that_proves_a_payment_reaches_the_log()
    {
        Assert.Null(Pay(BuyPack()));
        Outage.At = "purchase/validate";
        // One purchase has succeeded and this one fails, so the log holds the traces of both ways.
        // The failed one also leaves an open order, whose receipt is looked up next.
        Assert.NotNull(Pay(BuyPack()));
        Outage.At = null;
        var shelf = Wait(Api.Request<JArray>(ApiRequest.Create("store/products").AddParam("language", "en").Build())).Value!;
        // Single also checks that exactly one product on the shelf has a receipt: the order that
        // was validated no longer shows one.
        var receipt = shelf.Single(product => product["receipt"] != null).Value<string>("receipt")!;
        // Property values and exceptions are searched too, since a secret can sit in them without
        // appearing in the formatted message.
        var seen = string.Join('\n', Log.Events.Select(e => $"{e.FormattedMessage} {string.Join(' ', e.Properties.Values)} {e.Exception}"));
        // These two checks prove that the calls were logged at all. Without them an empty log
        // would pass the search for secrets.
        Assert.Contains("purchase/validate", seen);
        Assert.Contains("store/pay", seen);
        foreach (var secret in new[] { receipt, DeviceFacts.Id, Server.Secrets.DeviceSecret }) Assert.DoesNotContain(secret, seen);
    }
}

/// <summary>Stores that refuse, refund, answer late, or don't exist.</summary>
public sealed class StoreModeTests
{
    /// <summary>
    /// An empty outcome stands for a purchase without an error. A late answer still succeeds, so 50
    /// and 100 make 150, while the refused and the refunded purchase leave the 50 untouched.
    /// </summary>
    [Theory]
    [InlineData(StoreMode.Declines, "failed", 50)]
    [InlineData(StoreMode.Refunds, "cancelled", 50)]
    [InlineData(StoreMode.Late, "", 150)]
    public void A_refused_or_refunded_purchase_is_not_tried_again_at_the_next_start(StoreMode mode, string outcome, int money)
    {
        using var game = new Game(mode);
        game.Buy(outcome, money);
    }

    [Fact]
    public void Where_there_is_no_store_nothing_is_for_sale()
    {
        using var game = new Game(StoreMode.Off);
        game.FindsNothing();
    }

    /// <summary>
    /// Deriving from the fixture gives access to its protected helpers, and the mode can differ for
    /// each case. The caller must dispose it.
    /// </summary>
    private sealed class Game(StoreMode mode) : PurchaseFixture(mode)
    {
        public void Buy(string outcome, int money)
        {
            var error = Pay(BuyPack());
            Assert.Equal(outcome, error is BillingPurchaseException purchase ? purchase.Canceled ? "cancelled" : "failed" : "");
            AgreesWithServer(money);
            // Only calls made after the restart count for the check below, as the first purchase
            // may have validated its order rightly.
            Outage.Calls.Clear();
            BeginAnew();
            SignIn();
            Open();
            Frames(50);
            // No order has stayed open.
            Assert.DoesNotContain("/purchase/validate", Outage.Calls);
            AgreesWithServer(money);
        }

        public void FindsNothing()
        {
            Assert.Equal(BillingInitializeReason.NO_PRODUCTS_AVAILABLE, Get<BillingService>().InitializeReason);
            Assert.Null(Get<PurchaseService>().GetBillingProduct("vip"));
            // Without a store BuyPack still returns a promise, which fails with this message. A
            // missing store is an ordinary state, so nothing may be logged as an error.
            Assert.StartsWith("Purchase product FAIL. Billing service disabled!", Outcome(BuyPack())!.Message);
            Assert.DoesNotContain(Log.Texts, text => text.StartsWith("Error", StringComparison.Ordinal));
        }
    }
}
