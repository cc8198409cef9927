namespace Purchasing;

/// <summary>Hears what becomes of the store and of each purchase.</summary>
public interface IStoreListener
{
    void OnInitialized(StoreController controller);
    void OnInitializeFailed(SetupFailure reason, string? message);

    /// <summary>
    /// Something was paid: now, or in an earlier run. The order stays open, and is delivered again with the next start,
    /// until <see cref="StoreController.Confirm"/>.
    /// </summary>
    void ProcessPurchase(Product product);

    void OnPurchaseFailed(Product product, PurchaseFailure reason);
}
