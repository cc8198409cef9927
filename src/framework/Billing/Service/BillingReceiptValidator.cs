/*
 * Turns a paid product into a receipt and sends it through an optional check on the device, then
 * to the game server. The server is asked only if the first check passes. A refusal or failure at
 * either step rejects the promise with the original error, whose status BillingPurchaseException
 * later reads.
 */
namespace BillingClientApi.Billing.Service;

/// <summary>Has the game server check and book receipts. Resolves with the product's id in the store.</summary>
public sealed class BillingReceiptValidator
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<BillingReceiptValidator>();

    [Inject] private IBillingEndpoint _billingEndpoint = null!;
    [Inject] private WexEndpoint _wexEndpoint = null!;
    private BillingConfig _config = null!;

    /// <summary>
    /// Must run before Validate. BillingService does this before it starts the store, which may
    /// deliver open orders at once.
    /// </summary>
    public void Configure(BillingConfig config) => _config = config;

    public IPromise<string> Validate(Product product, BillingStoreType storeType)
    {
        // Copies the order's data now, since StoreController.Confirm sets them to null on the
        // product.
        var receipt = new BillingReceipt(product.Definition.Id, product.Receipt, product.TransactionId, storeType);
        var check = _config.ValidateOnClient ? ValidateOnClient(receipt) : Promise.Resolved();
        return check.Then(() => ValidateOnServer(receipt)).Catch(error =>
        {
            // A server verdict other than SUCCESS is an expected outcome and isn't logged here as
            // an error.
            if (error is not ServerReceiptValidateException) _logger.Error("billing validate error " + receipt.StoreProductId, error);
            return Promise<string>.Rejected(error);
        });
    }

    /// <summary>
    /// ALREADY_SUCCESS rejects too; callers recognise it by the status in the exception.
    /// </summary>
    private IPromise<string> ValidateOnServer(BillingReceipt receipt) => _billingEndpoint.Validate(receipt).Then(status =>
        status == ReceiptValidationStatus.SUCCESS ? receipt.StoreProductId : throw new ServerReceiptValidateException(status, receipt.StoreProductId));

    /// <summary>Refuses receipts of the platforms' own stores: only software that comes with these stores can read them.</summary>
    private IPromise ValidateOnClient(BillingReceipt receipt) => receipt.StoreType switch
    {
        BillingStoreType.FAKE => Promise.Resolved(),
        BillingStoreType.WEX => _wexEndpoint.ValidateReceipt(receipt).Then(answer =>
        {
            // PENDING passes as well, which leaves the decision to the server.
            if (answer.Status is not (PurchaseStatus.SUCCESS or PurchaseStatus.ALREADY_SUCCESS or PurchaseStatus.PENDING))
                throw new ClientReceiptValidateException(ClientReceiptValidateException.ClientReceiptValidateErrorType.STORE_VALIDATE);
        }),
        _ => Promise.Rejected(new ClientReceiptValidateException(ClientReceiptValidateException.ClientReceiptValidateErrorType.STORE_INCORRECT)),
    };
}
