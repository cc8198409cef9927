/*
 * Connects the game's purchasing interface to the web store: each call goes to WexEndpoint, and
 * the outcome returns through the callback. Initialize must come first, because the other results
 * have nowhere to go without the callback. Purchase checks the page's answer before it reports a
 * success, and passes every other answer for the right product to ReportFailure. FinishTransaction
 * is the exception to the pattern, as its failure is only logged.
 */
namespace BillingClientApi.Billing.Store.Wex;

/// <summary>A store whose buyers pay on a web page.</summary>
public sealed class WexStore : IStore
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<WexStore>();

    /// <summary>
    /// UNKNOWN has no entry on purpose of the lookup in ReportFailure, which supplies a fallback
    /// for any reason not listed here.
    /// </summary>
    private static readonly Dictionary<PurchaseFailureReasonDto, (PurchaseFailure Reason, string Message)> _failures = new()
    {
        [PurchaseFailureReasonDto.PURCHASING_UNAVAILABLE] = (PurchaseFailure.PurchasingUnavailable, "Purchasing may be disabled in security settings"),
        [PurchaseFailureReasonDto.EXISTING_PURCHASE_PENDING] = (PurchaseFailure.ExistingPurchasePending, "Another purchase is already in progress"),
        [PurchaseFailureReasonDto.PRODUCT_UNAVAILABLE] = (PurchaseFailure.ProductUnavailable, "The product was reported unavailable by the purchasing system"),
        [PurchaseFailureReasonDto.SIGNATURE_INVALID] = (PurchaseFailure.SignatureInvalid, "Signature validation of the purchase's receipt failed"),
        [PurchaseFailureReasonDto.USER_CANCELLED] = (PurchaseFailure.UserCancelled, "The user opted to cancel rather than proceed with the purchase"),
    };

    [Inject] private WexEndpoint _endpoint = null!;
    private IStoreCallback _callback = null!;

    public void Initialize(IStoreCallback callback) => _callback = callback;

    /// <summary>The web store offers all products that it lists, not only those that the game asks for.</summary>
    public void RetrieveProducts(IReadOnlyCollection<ProductDefinition> products)
    {
        _logger.Debug("wex start retrieve products");
        _endpoint.RetrieveProducts().Done(
            sold =>
            {
                // An empty list is reported as a failed setup, so OnProductsRetrieved always gets
                // at least one product. A failed request below ends with the same reason; only the
                // log tells the two apart.
                if (sold.Count == 0)
                {
                    _logger.Warn("no wex products retrieved for buy");
                    _callback.OnSetupFailed(SetupFailure.NoProductsAvailable);
                    return;
                }
                _logger.Debug($"wex products retrieved count={sold.Count}");
                _callback.OnProductsRetrieved(sold);
            },
            error =>
            {
                _logger.Error("wex retrieve products error", error);
                _callback.OnSetupFailed(SetupFailure.NoProductsAvailable);
            });
    }

    /// <summary>
    /// A success needs the right product, a paid status and a purchase id. SUCCESS without an id
    /// goes to ReportFailure, as does PENDING. If such a receipt names no failure reason, the
    /// default 0 applies and PurchasingUnavailable is reported.
    /// </summary>
    public void Purchase(ProductDefinition product, string developerPayload) => _endpoint.Purchase(product, developerPayload).Done(
        receipt =>
        {
            // The page's answer can't be trusted: it may be about another product.
            if (receipt.ProductId != product.Id)
                _callback.OnPurchaseFailed(product.Id, PurchaseFailure.Unknown, "The page answered for another product");
            else if (receipt is { Status: PurchaseStatus.SUCCESS or PurchaseStatus.ALREADY_SUCCESS, PurchaseId: { } purchaseId })
                _callback.OnPurchaseSucceeded(product.Id, receipt.AsText(), purchaseId);
            else
                ReportFailure(receipt);
        },
        error => _callback.OnPurchaseFailed(product.Id, PurchaseFailure.Unknown, error.Message));

    /// <summary>
    /// The caller is not told about a failure: the error is logged and the callback hears nothing.
    /// </summary>
    public void FinishTransaction(ProductDefinition product, string transactionId) =>
        _endpoint.FinishTransaction(product, transactionId).Catch(error => _logger.Error("Finish transaction error", error)).Done();

    private void ReportFailure(PurchaseReceiptDto receipt)
    {
        // For example, UNKNOWN is not in the table and gives PurchaseFailure.Unknown with the text
        // "Unknown failure reason=UNKNOWN".
        var (reason, message) = _failures.GetValueOrDefault(receipt.FailureReason, (PurchaseFailure.Unknown, "Unknown failure reason=" + receipt.FailureReason));
        // The id can't be null here, since Purchase has already matched it with the product's own
        // id.
        _callback.OnPurchaseFailed(receipt.ProductId!, reason, message);
    }
}
