/*
 * Runs the web store against a local test server that plays the web service, and a scripted
 * browser that plays the purchase page. A test sets the answers in _products and _receipts, then
 * calls Begin, which points the endpoint at the server and opens billing. Purchases end through
 * the browser's Say and Close, and paid ones go on to the game server of the fixture.
 */
namespace Framework.Tests.Billing;

/// <summary>The web store, with a page and a service whose answers come from the test.</summary>
public sealed class WexStoreTests : BillingFixture
{
    /// <summary>
    /// Just "a" and "d" are sold: "b" is inactive, and "c" is active but has type 9, which the
    /// store leaves out. "d" shows that a missing price doesn't matter.
    /// </summary>
    private const string Products = """
        [{"productId":"a","productType":1,"name":"A","price":"$1","currencyCode":"USD","localizedPrice":1,"active":true},
         {"productId":"b","productType":1,"active":false},
         {"productId":"c","productType":9,"name":"C","active":true},
         {"productId":"d","productType":3,"name":"D","active":true}]
        """;

    private readonly TestServer _service;
    private string _products = Products, _receipts = "[]";

    /// <summary>
    /// The fields are read at each request, so a test can change them until the request arrives.
    /// Other paths get "null".
    /// </summary>
    public WexStoreTests() => _service = new TestServer(call => call.Path switch
    {
        "retrieveProducts" => _products,
        "loadActiveReceipts" => _receipts,
        _ => "null",
    });

    public override void Dispose()
    {
        _service.Dispose();
        base.Dispose();
    }

    [Fact]
    public void The_store_sells_its_active_products_and_delivers_open_orders()
    {
        _receipts = """[{"purchaseId":"p1","productId":"b","status":0},{"purchaseId":"p2","productId":"d","status":0}]""";
        Begin();
        // "d" is sold although Open configures just "a" and "b".
        Assert.Equal(["a", "d"], Billing.AvailableProducts.Select(product => product.StoreProductId));
        // The first question is already about p2, as p1 belongs to "b", which is not sold.
        Server.Asked.Dequeue().Resolve(ReceiptValidationStatus.SUCCESS);
        Assert.True(Host.RunUntil(() => _service.Requests[^1].Path == "completeReceipt"));
        Assert.Equal("receiptId=p2&productId=d", _service.Requests[^1].Body);
        Assert.Contains("BillingPurchaseRestored d", Heard);
    }

    [Theory]
    [InlineData("[]")]
    [InlineData("oops")]
    public void Without_products_the_store_does_not_open(string products)
    {
        _products = products;
        Begin();
        Assert.Equal(["BillingInitialized NO_PRODUCTS_AVAILABLE"], Heard);
    }

    [Theory]
    [InlineData("""{"purchaseId":"p","productId":"a","status":0}""", "waits")]
    [InlineData("""{"purchaseId":"p","productId":"a","status":1}""", "waits")]
    [InlineData("""{"productId":"a","status":2,"failureReason":4}""", "cancelled")]
    [InlineData("""{"productId":"a","status":2,"failureReason":0}""", "Purchase failed: PurchasingUnavailable")]
    [InlineData("""{"productId":"a","status":3,"failureReason":1}""", "Purchase failed: ExistingPurchasePending")]
    [InlineData("""{"purchaseId":"p","productId":"b","status":0}""", "Purchase failed: Unknown")]
    [InlineData("null", "Purchase failed: Unknown")]
    [InlineData("secret words", "Purchase failed: Unknown")]
    [InlineData(null, "cancelled")]
    public void The_page_decides_how_a_purchase_ends(string? message, string outcome)
    {
        Begin();
        var purchase = Billing.Purchase("a");
        // The "&" in the project id must be encoded, or it would split the query.
        Assert.Equal(_service.Url + "/purchase/?projectId=p%26q&productId=a&userId=7", Browser.Url);
        if (message != null) Browser.Say(message);
        // Closing follows a message too and must not change its outcome; without a message it
        // cancels the purchase.
        Browser.Close();
        Assert.Equal(outcome, Outcome(purchase));
        // Only the receipt of a paid purchase goes to the game server.
        Assert.Equal(outcome == "waits" ? 1 : 0, Server.Asked.Count);
        Assert.DoesNotContain(LogLines.Texts, text => text.Contains("secret") || text.Contains("purchaseId"));
    }

    private void Begin()
    {
        // The endpoint needs its address before the store opens. Answers arrive over several
        // frames, so the wait lasts until the first event, which may also report a failure.
        AppContext.Resolve<WexEndpoint>().Configure(_service.Url, "p&q", "USD", "7");
        Open(BillingStoreType.WEX);
        Assert.True(Host.RunUntil(() => Heard.Count > 0));
    }
}
