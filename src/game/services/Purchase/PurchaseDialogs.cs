namespace Noxel.Purchase;

public static class PurchaseDialogs
{
    /// <summary>Tells the buyer that nothing came of it. Only what neither buyer nor store wanted is an error.</summary>
    public static void ShowPurchaseFailure(this DialogService dialogService, Exception error, IVantorLogger logger, string record)
    {
        if (error is BillingPurchaseException { Canceled: true })
        {
            dialogService.ShowAlert(error.InnerException is ServerReceiptValidateException ? "#purchaseException_refunded" : "#purchaseException_cancelled", "");
            return;
        }
        logger.Error(record);
        dialogService.ShowDefaultError("#purchaseException_error");
    }
}
