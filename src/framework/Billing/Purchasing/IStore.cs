namespace Purchasing;

public enum SetupFailure
{
    PurchasingUnavailable,
    NoProductsAvailable,
    AppNotKnown,
    Unknown,
}

public enum PurchaseFailure
{
    PurchasingUnavailable,
    ExistingPurchasePending,
    ProductUnavailable,
    SignatureInvalid,
    UserCancelled,
    PaymentDeclined,
    Unknown,
}

/// <summary>A store as the controller sees it. It answers through the callback, each time on the main thread.</summary>
public interface IStore
{
    void Initialize(IStoreCallback callback);

    /// <summary>Asks what is sold, and for orders that were paid and never finished.</summary>
    void RetrieveProducts(IReadOnlyCollection<ProductDefinition> products);

    void Purchase(ProductDefinition product, string developerPayload);

    /// <summary>Called when the player has received the goods: the store may close the order.</summary>
    void FinishTransaction(ProductDefinition product, string transactionId);
}

public interface IStoreCallback
{
    void OnProductsRetrieved(IReadOnlyList<ProductDescription> products);
    void OnSetupFailed(SetupFailure reason, string? message = null);
    void OnPurchaseSucceeded(string productId, string receipt, string transactionId);
    void OnPurchaseFailed(string productId, PurchaseFailure reason, string message);
}

/// <summary>Implemented by stores that can also deliver earlier purchases again.</summary>
public interface IRestoringStore
{
    /// <summary>Delivers earlier purchases again. The callback is told whether that has begun.</summary>
    void RestoreTransactions(Action<bool> done);

    /// <summary>The handler gets the id of a product whose purchase somebody else, such as a parent, still has to approve.</summary>
    void OnDeferred(Action<string> handler);
}
