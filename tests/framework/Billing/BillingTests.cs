/*
 * Tests the billing service from opening the store to the booked purchase, without a real shop.
 * The fixture puts scripted objects in place of the store, the game server and the browser, and
 * the test plays their part. A purchase runs from Purchase through the store's callback to
 * Validate, whose promise the test takes from Server.Asked and resolves; the service then finishes
 * the transaction in the store and settles the buyer's promise. Heard collects the events on the
 * way. Open has to come before Sell, because Sell uses the callback that the store receives on
 * initialization.
 */
namespace Framework.Tests.Billing;

/// <summary>The billing service, with a store and a game server whose answers come from the test.</summary>
public abstract class BillingFixture : HostFixture
{
    private protected BillingFixture()
    {
        // The module goes first, so that the scripted store can override the one registered under
        // FAKE_STORE. The listeners below come last, because they resolve the service.
        Container.RegisterModule(new BillingModule());
        Container.RegisterSingleton<IBillingEndpoint>(() => Server);
        Container.RegisterSingleton<IInAppWebBrowserService>(() => Browser);
        Container.OverrideSingleton<IStore>(() => Store, BillingService.FAKE_STORE);
        // Purchase events are noted as name and product, such as "BillingPurchaseConfirmed a". The
        // cast holds because the one other name listened to here is INITIALIZED.
        foreach (var name in new[] { BillingInitializedEvent.INITIALIZED, BillingPurchaseEvent.CONFIRMED, BillingPurchaseEvent.RESTORED })
            Billing.AddListener(name, evt => Heard.Add(evt is BillingPurchaseEvent bought ? $"{evt.Name} {bought.ProductId}" : $"{evt.Name} {((BillingInitializedEvent)evt).Reason}"));
    }

    private protected static BillingService Billing => AppContext.Resolve<BillingService>();
    private protected ScriptedServer Server { get; } = new();
    private protected ScriptedStore Store { get; } = new();
    private protected ScriptedBrowser Browser { get; } = new();
    private protected List<string> Heard { get; } = [];

    /// <summary>
    /// Configures two consumables, though Sell offers just "a"; that leaves "b" as a product known
    /// to the game but not to the store.
    /// </summary>
    private protected static void Open(BillingStoreType type) => Billing.Init(BillingConfig.Create(
        new Dictionary<string, BillingProductType> { ["a"] = BillingProductType.CONSUMABLE, ["b"] = BillingProductType.CONSUMABLE }).SetStoreType(type));

    /// <summary>How the purchase has ended, or "waits".</summary>
    private protected static string Outcome(IPromise<string> purchase)
    {
        // A settled promise calls back inside Then, so the text is set before the return. An open
        // one leaves "waits", and the returned string doesn't change when the promise settles
        // later.
        var outcome = "waits";
        purchase.Then(id => { outcome = id; }, error => outcome = error is BillingPurchaseException { Canceled: true } ? "cancelled" : error.Message);
        return outcome;
    }

    private protected sealed class ScriptedServer : IBillingEndpoint
    {
        public Queue<Promise<ReceiptValidationStatus>> Asked { get; } = [];

        public IPromise<ReceiptValidationStatus> Validate(BillingReceipt receipt)
        {
            // Enqueue appends, so Last is the promise just made. It stays open until the test
            // dequeues and resolves it, oldest first.
            Asked.Enqueue(new Promise<ReceiptValidationStatus>());
            return Asked.Last();
        }
    }

    private protected sealed class ScriptedStore : IStore, IRestoringStore
    {
        public IStoreCallback Callback { get; private set; } = null!;
        public List<string> Finished { get; } = [];
        public Action<bool>? Restoring { get; private set; }

        public void Initialize(IStoreCallback callback) => Callback = callback;

        public void RetrieveProducts(IReadOnlyCollection<ProductDefinition> products)
        {
        }

        /// <summary>
        /// Does nothing, so a purchase stays open until the test reports its end through Callback.
        /// </summary>
        public void Purchase(ProductDefinition product, string developerPayload)
        {
        }

        public void FinishTransaction(ProductDefinition product, string transactionId) => Finished.Add(transactionId);

        /// <summary>
        /// Keeps the callback instead of calling it, which holds the restoring open for as long as
        /// the test needs.
        /// </summary>
        public void RestoreTransactions(Action<bool> done) => Restoring = done;

        public void OnDeferred(Action<string> handler)
        {
        }

        /// <summary>The second product is not for sale.</summary>
        public void Sell(string? openOrder = null) => Callback.OnProductsRetrieved(
            [new ProductDescription(new ProductDefinition("a", ProductType.Consumable), new ProductMetadata("A", "", "€1", 1, "eur"), openOrder, openOrder)]);
    }

    private protected sealed class ScriptedBrowser : IInAppWebBrowserService
    {
        public string Url { get; private set; } = "";
        public Action<string> Say { get; private set; } = null!;
        public Action Close { get; private set; } = null!;

        /// <summary>
        /// The null-forgiving marks let a caller pass null here; Say or Close would then fail on
        /// use.
        /// </summary>
        public void OpenUrl(string url, Action<string>? onJsCallback, Action? userCloseCallback) => (Url, Say, Close) = (url, onJsCallback!, userCloseCallback!);

        public bool IsBrowserOpened() => true;

        public IPromise ClearCache() => Promise.Resolved();
    }
}

public sealed class BillingTests : BillingFixture
{
    /// <summary>
    /// Rows without a last value expect no event. The text "Exception of type" is the start of the
    /// .NET default message, so these errors carry no message of their own. Finished tells whether
    /// the order is closed in the store: for ALREADY_SUCCESS it is, though the buyer's promise
    /// fails.
    /// </summary>
    [Theory]
    [InlineData(ReceiptValidationStatus.SUCCESS, "a", true, "BillingPurchaseConfirmed a")]
    [InlineData(ReceiptValidationStatus.ALREADY_SUCCESS, "Exception of type", true)]
    [InlineData(ReceiptValidationStatus.CANCELLED, "cancelled", true)]
    [InlineData(ReceiptValidationStatus.ALREADY_CANCELLED, "cancelled", true)]
    [InlineData(ReceiptValidationStatus.ERROR, "Exception of type", false)]
    [InlineData(ReceiptValidationStatus.INVALID_TRANSACTION_ID, "Exception of type", false)]
    public void After_each_answer_of_the_server_the_purchase_ends_and_the_buyer_can_buy_again(ReceiptValidationStatus status, string outcome, bool finished, params string[] heard)
    {
        Open(BillingStoreType.FAKE);
        Store.Sell();
        // Drops the initialization event, so that Heard holds just what the purchase causes.
        Heard.Clear();
        var purchase = Billing.Purchase("a");
        Store.Callback.OnPurchaseSucceeded("a", "r", "t1");
        Assert.Equal("waits", Outcome(purchase));
        Server.Asked.Dequeue().Resolve(status);
        Assert.StartsWith(outcome, Outcome(purchase));
        Assert.Equal(finished ? ["t1"] : [], Store.Finished);
        Assert.Equal(heard, Heard);
        // With ERROR the order t1 is still open, so this call puts one new question in the emptied
        // queue. After SUCCESS it starts a fresh purchase and the queue stays empty.
        Assert.Equal("waits", Outcome(Billing.Purchase("a")));
        // The next purchase of a product with an open order only sends its receipt to the server again: the buyer doesn't pay twice.
        Assert.Equal(finished ? 0 : 1, Server.Asked.Count);
    }

    [Fact]
    public void A_store_that_reports_a_purchase_twice_sells_once()
    {
        Open(BillingStoreType.FAKE);
        Store.Sell();
        Heard.Clear();
        var purchase = Billing.Purchase("a");
        Store.Callback.OnPurchaseSucceeded("a", "r", "t1");
        // Both reports reach the server, hence two answers below. The second finds the purchase
        // settled and t1 finished, and must not add an event or finish t1 again.
        Store.Callback.OnPurchaseSucceeded("a", "r", "t1");
        Server.Asked.Dequeue().Resolve(ReceiptValidationStatus.SUCCESS);
        Server.Asked.Dequeue().Resolve(ReceiptValidationStatus.ALREADY_SUCCESS);
        Assert.Equal("a", Outcome(purchase));
        Assert.Equal(["BillingPurchaseConfirmed a"], Heard);
        Assert.Equal(["t1"], Store.Finished);
    }

    [Fact]
    public void What_cannot_be_bought_is_refused_at_once()
    {
        // Asked before Open, when the service is not running yet. Afterwards "c" fails because
        // nobody knows it, and "b" because it is configured but not offered.
        Assert.Contains("Billing service disabled", Outcome(Billing.Purchase("a")));
        Open(BillingStoreType.FAKE);
        Store.Sell();
        Assert.Contains("No product found in store", Outcome(Billing.Purchase("c")));
        Assert.Contains("Product not available for buy", Outcome(Billing.Purchase("b")));
        Assert.Equal(["a"], Billing.AvailableProducts.Select(product => product.StoreProductId));
        // The store gives the currency as "eur" in small letters, and it still has to match EUR.
        Assert.Equal(BillingCurrencyType.EUR, Billing.AvailableProducts[0].CurrencyType);
    }

    [Fact]
    public void An_open_order_of_an_earlier_run_is_booked_at_the_start()
    {
        Open(BillingStoreType.FAKE);
        Store.Sell("t0");
        // No Purchase call was made: the receipt went to the server because Sell reported an open
        // order. The events must keep their order, initialization first, then confirmed, then
        // restored.
        Server.Asked.Dequeue().Resolve(ReceiptValidationStatus.SUCCESS);
        Assert.Equal(["BillingInitialized OK", "BillingPurchaseConfirmed a", "BillingPurchaseRestored a"], Heard);
        Assert.Equal(["t0"], Store.Finished);
    }

    [Fact]
    public void Only_one_restoring_of_purchases_runs_at_a_time()
    {
        // Before the service is opened, the promise is already resolved with false.
        Assert.Equal("False", Answer(Billing.Restore()));
        Open(BillingStoreType.FAKE);
        Store.Sell();
        var restore = Billing.Restore();
        // While the first restoring is open, a second call gets the same promise. Once the store
        // has answered, the next call starts a new one.
        Assert.Same(restore, Billing.Restore());
        Store.Restoring!(true);
        Assert.Equal("True", Answer(restore));
        Assert.NotSame(restore, Billing.Restore());

        static string Answer(IPromise<bool> promise)
        {
            var answer = "waits";
            promise.Then(value => { answer = value.ToString(); });
            return answer;
        }
    }

    [Fact]
    public void On_a_platform_without_a_store_billing_is_unavailable()
    {
        Open(BillingStoreType.GOOGLE_PLAY);
        Assert.Equal(["BillingInitialized PURCHASING_UNAVAILABLE"], Heard);
        Assert.False(Billing.Initialized);
    }

    [Theory]
    [InlineData("googlePlay", BillingStoreType.GOOGLE_PLAY, "GooglePlay")]
    [InlineData("appleAppStore", BillingStoreType.APPLE_APP_STORE, "AppleAppStore")]
    [InlineData("fake", BillingStoreType.FAKE, "Fake")]
    [InlineData("wex", BillingStoreType.WEX, "Wex")]
    public void Stores_are_named_in_camel_case(string name, BillingStoreType type, string shown)
    {
        Assert.Equal(type, BillingStoreTypeExtension.ValueOf(name));
        Assert.Equal(shown, type.GetName());
        // Names are matched by case and form, so the enum's own spelling is refused. ThrowsAny
        // also accepts types derived from ArgumentException.
        Assert.ThrowsAny<ArgumentException>(() => BillingStoreTypeExtension.ValueOf("GOOGLE_PLAY"));
        Assert.Equal(ProductType.NonConsumable, BillingProductType.NON_CONSUMABLE.ToStoreProductType());
    }
}
