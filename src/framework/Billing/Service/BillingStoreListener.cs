/*
 * Receives the store's callbacks and turns them into calls on the billing service. ProcessPurchase
 * reads the store's name from the receipt and has the validator check the order. A success
 * confirms the order and then reports it; an error confirms it only for three settled statuses,
 * and is reported as a failed purchase either way. OnInitialized must come before any validation
 * ends, because confirming needs the controller stored there. Both outcomes of the setup end in
 * InitializeComplete, so whoever waits for billing gets an answer.
 */
using Newtonsoft.Json.Linq;

namespace BillingClientApi.Billing.Service;

/// <summary>Has the game server book each purchase before the store may close the order.</summary>
internal sealed class BillingStoreListener(BillingService billing, BillingReceiptValidator validator) : IStoreListener
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<BillingStoreListener>();

    /// <summary>Null until the store is ready.</summary>
    public StoreController? Controller { get; private set; }

    public void OnInitialized(StoreController controller)
    {
        _logger.Info("Billing initialized");
        // Set before InitializeComplete below, so code which that call sets off already finds the
        // controller.
        Controller = controller;
        controller.Restoring?.OnDeferred(productId => _logger.Info("Purchase deferred: " + productId));
        billing.InitializeComplete(BillingInitializeReason.OK);
    }

    public void OnInitializeFailed(SetupFailure reason, string? message)
    {
        // The empty text of the last arm is never logged: UNKNOWN takes the error branch below,
        // which writes the raw code instead.
        var (text, result) = reason switch
        {
            SetupFailure.PurchasingUnavailable => ("Billing initialize FAIL. Billing disabled! message: ", BillingInitializeReason.PURCHASING_UNAVAILABLE),
            SetupFailure.NoProductsAvailable => ("Billing initialize FAIL. No products available for purchase! message: ", BillingInitializeReason.NO_PRODUCTS_AVAILABLE),
            SetupFailure.AppNotKnown => ("Billing initialize FAIL. Code AppNotKnown message: ", BillingInitializeReason.APP_NOT_KNOWN),
            _ => ("", BillingInitializeReason.UNKNOWN),
        };
        if (result == BillingInitializeReason.UNKNOWN) _logger.Error($"Billing initialize FAIL. Unhandled code={reason} message: {message}");
        else _logger.Info(text + message);
        billing.InitializeComplete(result);
    }

    public void ProcessPurchase(Product product)
    {
        var id = product.Definition.Id;
        _logger.Info("Process purchase: " + id);
        BillingStoreType storeType;
        try
        {
            // A missing or malformed receipt throws here, inside the try, and so becomes a failed
            // purchase. A parse error carries no server status, so the order is not confirmed.
            storeType = billing.DetectStore(JObject.Parse(product.Receipt!).Value<string>("Store"));
        }
        catch (Exception error)
        {
            OnValidateReceiptError(product, error);
            return;
        }
        validator.Validate(product, storeType).Done(_ => OnValidateReceiptSuccess(product), error => OnValidateReceiptError(product, error));
    }

    public void OnPurchaseFailed(Product product, PurchaseFailure reason)
    {
        // PurchasingUnavailable counts as a cancellation only while billing shows its fake UI.
        // With IsFakeUi false it is logged as a payment error, and the exception passed on says
        // that the buyer did not cancel.
        var cancelled = reason == PurchaseFailure.UserCancelled || (reason == PurchaseFailure.PurchasingUnavailable && billing.IsFakeUi);
        if (cancelled) _logger.Info("Purchase cancelled by user: " + product.Definition.Id);
        else
        {
            _logger.Warn(LogRecord.Create($"Purchase failed: id={product.Definition.Id} product=({product.Metadata?.AsText()})")
                .Tag("PaymentError", "true").Tag("ErrorPaymentType", product.ToString()));
        }
        billing.PurchaseFailed(product, new BillingPurchaseException("Purchase failed: " + reason, cancelled));
    }

    private void OnValidateReceiptSuccess(Product product)
    {
        _logger.Info("Validate receipt succes for product=" + product.Definition.Id);
        // Confirming comes first, so an exception thrown while the success is being reported can't
        // keep the booked order open.
        Controller!.Confirm(product);
        billing.PurchaseSuccess(product);
    }

    private void OnValidateReceiptError(Product product, Exception error)
    {
        _logger.Info("Validate receipt error=" + error);
        // The server has settled these orders for good. All others stay open, and the store delivers them again at the next start.
        if (error is ServerReceiptValidateException
            {
                Status: ReceiptValidationStatus.ALREADY_SUCCESS or ReceiptValidationStatus.CANCELLED or ReceiptValidationStatus.ALREADY_CANCELLED
            })
            Controller!.Confirm(product);
        billing.PurchaseFailed(product, new BillingPurchaseException(error.Message, error));
    }
}
