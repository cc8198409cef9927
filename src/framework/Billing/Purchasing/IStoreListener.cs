namespace Purchasing;

/// <summary>Is told how the start of the store and each purchase have ended.</summary>
public interface IStoreListener
{
    void OnInitialized(StoreController controller);
    void OnInitializeFailed(SetupFailure reason, string? message);

    /// <summary>
    /// A product was paid, now or in an earlier run. Until <see cref="StoreController.Confirm"/> the order stays open,
    /// and the store delivers it again at each start.
    /// </summary>
    void ProcessPurchase(Product product);

    void OnPurchaseFailed(Product product, PurchaseFailure reason);
}
