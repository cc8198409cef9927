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

    /// <summary>The game has what it paid for; the store may forget the order.</summary>
    void FinishTransaction(ProductDefinition product, string transactionId);
}

public interface IStoreCallback
{
    void OnProductsRetrieved(IReadOnlyList<ProductDescription> products);
    void OnSetupFailed(SetupFailure reason, string? message = null);
    void OnPurchaseSucceeded(string productId, string receipt, string transactionId);
    void OnPurchaseFailed(string productId, PurchaseFailure reason, string message);
}

/// <summary>What some stores can do besides.</summary>
public interface IRestoringStore
{
    /// <summary>Delivers earlier purchases again. The callback tells whether that has begun.</summary>
    void RestoreTransactions(Action<bool> done);

    /// <summary>Somebody else, say a parent, still has to agree.</summary>
    void OnDeferred(Action<string> handler);
}
