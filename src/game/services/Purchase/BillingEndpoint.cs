/*
 * Asks the game server to validate a store receipt and returns the promise of its status. The
 * request allows up to five retries, and FireOnError is switched off for it.
 */
namespace Noxel.Purchase;

public sealed class BillingEndpoint : IBillingEndpoint
{
    private const int MaxRetryCount = 5;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<BillingEndpoint>();

    [Inject] private ApiClient _apiClient = null!;

    public IPromise<ReceiptValidationStatus> Validate(BillingReceipt receipt)
    {
        _logger.Info("purchaise endpoint " + receipt.StoreProductId);
        return _apiClient.Request<ReceiptValidationStatus>(
            ApiRequest.Create("purchase/validate").AddParam("receiptDto", receipt).MaxRetryCount(MaxRetryCount).FireOnError(false).Build());
    }
}
