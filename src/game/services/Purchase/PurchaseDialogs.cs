namespace Noxel.Purchase;

public static class PurchaseDialogs
{
    /// <summary>Tells the player that he has bought nothing. It is logged as an error unless he or the store cancelled the purchase.</summary>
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
