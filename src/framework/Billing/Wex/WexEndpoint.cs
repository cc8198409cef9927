/*
 * Talks to the web store: requests list products, find open orders, and validate and complete
 * purchases, while paying happens on a page in the in-game browser. Configure must run first,
 * since the requests and the page's address are built from the values it stores. RetrieveProducts
 * loads the products, then the open receipts, and Describe joins the two. Purchase opens the page
 * and returns a promise that is settled by Read when a message arrives, or as cancelled when the
 * browser closes. Purchase ids are kept out of the log throughout.
 */
namespace BillingClientApi.Billing.Store.Wex.Endpoint;

/// <summary>The web store's own service, and the page on which its buyers pay.</summary>
public sealed class WexEndpoint
{
    /// <summary>
    /// Every request gets this limit, those that validate or complete a purchase included, so the
    /// service may see one such call more than once.
    /// </summary>
    private const int Resends = 3;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<WexEndpoint>();

    /// <summary>
    /// Describe searches this map backwards, from the web store's type to the game's, so each value
    /// may occur only once. For example, SUBSCRIPTION finds ProductType.Subscription. A type
    /// without an entry makes the search throw, and that product is skipped.
    /// </summary>
    private static readonly Dictionary<ProductType, StoreProductType> _productsMap = new()
    {
        [ProductType.Consumable] = StoreProductType.CONSUMABLE,
        [ProductType.NonConsumable] = StoreProductType.NON_CONSUMABLE,
        [ProductType.Subscription] = StoreProductType.SUBSCRIPTION,
    };

    [Inject(BillingModule.WEX_API_CLIENT)] private ApiClient _client = null!;
    [Inject] private IInAppWebBrowserService _inAppWebBrowser = null!;
    /// <summary>
    /// Empty until Configure runs; a call made earlier would send empty ids.
    /// </summary>
    private string _apuUrl = "", _projectId = "", _currencyCode = "", _userId = "";

    /// <param name="apiUrl">Without "/" at its end.</param>
    public void Configure(string apiUrl, string projectId, string currencyCode, string userId)
    {
        _logger.Debug($"configure wex endpoint with url={apiUrl} projectid={projectId}");
        (_apuUrl, _projectId, _currencyCode, _userId) = (apiUrl, projectId, currencyCode, userId);
        _client.Init(apiUrl, null);
    }

    /// <summary>What is sold, each with the order that is still open for it.</summary>
    public IPromise<IReadOnlyList<ProductDescription>> RetrieveProducts() => _RetrieveProducts().Then(products =>
        RetrieveUnhandledReceipts().Then(receipts => (IReadOnlyList<ProductDescription>)[.. products.Where(product => product.Active).SelectMany(product => Describe(product, receipts))]));

    /// <summary>
    /// RetrieveProducts also uses this, to attach open orders to the products on sale.
    /// </summary>
    public IPromise<List<PurchaseReceiptDto>> RetrieveUnhandledReceipts()
    {
        Log("RetrieveUnhandledReceipts", $"projectId={_projectId}, userId={_userId}", "loadActiveReceipts");
        return _client.Request<List<PurchaseReceiptDto>>(Call("loadActiveReceipts").AddParam("projectId", _projectId).AddParam("userId", _userId).Build());
    }

    /// <summary>
    /// Only the product's id and the transaction id are taken from the receipt; project and user
    /// come from Configure. The log line names the product but leaves out the transaction id.
    /// </summary>
    public IPromise<PurchaseReceiptDto> ValidateReceipt(BillingReceipt receipt)
    {
        Log("ValidateReceipt", $"receipt={receipt.StoreProductId}, projectId={_projectId}, userId={_userId}", "validateReceipt");
        return _client.Request<PurchaseReceiptDto>(Call("validateReceipt").AddParam("projectId", _projectId).AddParam("userId", _userId)
            .AddParam("productId", receipt.StoreProductId).AddParam("purchaseId", receipt.TransactionId).Build());
    }

    /// <summary>
    /// The transaction id is the PurchaseId of the web store's receipt. It travels as "receiptId"
    /// here but as "purchaseId" in ValidateReceipt.
    /// </summary>
    public IPromise FinishTransaction(ProductDefinition product, string transactionId)
    {
        Log("FinishTransaction", $"productId={product.Id}", "completeReceipt");
        return _client.Request(Call("completeReceipt").AddParam("receiptId", transactionId).AddParam("productId", product.Id).Build());
    }

    /// <summary>Resolves with what the page says, or with a cancelled purchase when the buyer closes it.</summary>
    public IPromise<PurchaseReceiptDto> Purchase(ProductDefinition product, string developerPayload)
    {
        _logger.Debug("Purchase product=" + product.Id);
        // The system's own browser never answers: the buyer would wait for ever.
        if (_inAppWebBrowser is FakeInAppWebBrowserService) return Promise<PurchaseReceiptDto>.Rejected(new NotSupportedException("There is no browser inside the game"));
        var purchase = new Promise<PurchaseReceiptDto>();
        // The path is appended with its own leading slash, which is why Configure wants an address
        // without one at its end.
        var address = $"{_apuUrl}/purchase/?projectId={Escape(_projectId)}&productId={Escape(product.Id)}&userId={Escape(_userId)}";
        _inAppWebBrowser.OpenUrl(address, message => Read(message, purchase), () =>
        {
            _logger.Debug("Purchase call close browser");
            // The product's id is filled in so that WexStore recognises the answer as its own and
            // reports UserCancelled. Without it, the check for another product would turn the
            // cancellation into an unknown failure.
            purchase.Resolve(new PurchaseReceiptDto(null, product.Id, PurchaseStatus.FAIL, PurchaseFailureReasonDto.USER_CANCELLED));
        });
        return purchase;
    }

    /// <summary>
    /// Keeps an id from breaking up the query: "a&amp;b" becomes "a%26b" and remains one value.
    /// </summary>
    private static string Escape(string value) => Uri.EscapeDataString(value);

    /// <summary>
    /// All requests start here, so they share the same options and differ only in path and
    /// parameters.
    /// </summary>
    private static ApiRequest.Builder Call(string path) => ApiRequest.Create(path).IgnoreAuth().IgnoreProtection().MaxRetryCount(Resends);

    /// <summary>The page's message is a receipt, so it must not be logged as it is.</summary>
    private static void Read(string message, Promise<PurchaseReceiptDto> purchase)
    {
        try
        {
            // A null result is turned into an exception, so it rejects the purchase just as
            // unreadable text does.
            var receipt = Json.Parse<PurchaseReceiptDto>(message) ?? throw new InvalidDataException("The page sent no receipt");
            // This goes through the receipt's ToString, which omits the purchase id; AsText would
            // write it out.
            _logger.Debug("Parsed receipt=" + receipt);
            purchase.Resolve(receipt);
        }
        catch (Exception error)
        {
            _logger.Error("Error parse receipt=***");
            purchase.Reject(error);
        }
    }

    /// <summary>
    /// Returns an array of one or none, which lets SelectMany in RetrieveProducts drop a product
    /// that can't be described and keep the rest.
    /// </summary>
    private static ProductDescription[] Describe(StoreProductDto product, List<PurchaseReceiptDto> receipts)
    {
        try
        {
            // The first receipt with this product's id is taken. If there is none, the
            // description's receipt and transaction id are both null, meaning that no order is
            // open.
            var open = receipts.Find(receipt => receipt.ProductId == product.ProductId);
            return
            [
                new ProductDescription(
                    new ProductDefinition(product.ProductId, _productsMap.First(type => type.Value == product.ProductType).Key),
                    new ProductMetadata(product.Name, product.Description, product.Price, product.LocalizedPrice, product.CurrencyCode),
                    open?.AsText(), open?.PurchaseId),
            ];
        }
        catch (Exception error)
        {
            _logger.Error($"error configure description for product={product.ProductId}, product skipped!", error);
            return [];
        }
    }

    private IPromise<List<StoreProductDto>> _RetrieveProducts()
    {
        Log("_RetrieveProducts", $"projectId={_projectId}, currencyCode={_currencyCode}", "retrieveProducts");
        return _client.Request<List<StoreProductDto>>(Call("retrieveProducts").AddParam("projectId", _projectId).AddParam("currencyCode", _currencyCode).Build());
    }

    private void Log(string operation, string details, string path) => _logger.Debug($"WexEndpoint.{operation} {details} to {_apuUrl}/{path}");
}
