namespace BillingClientApi.Billing.Model;

/// <summary>The proof of a purchase, which the game server checks.</summary>
public sealed class BillingReceipt(string storeProductId, string? receipt, string? transactionId, BillingStoreType storeType)
{
    public string StoreProductId { get; } = storeProductId;

    /// <summary>The store's own text, which proves the payment.</summary>
    public string? Receipt { get; } = receipt;
    public string? TransactionId { get; } = transactionId;
    public BillingStoreType StoreType { get; } = storeType;

    /// <summary>For the log, without the proof.</summary>
    public override string ToString() => $"BillingReceipt{{StoreProductId={StoreProductId}, TransactionId={TransactionId}, StoreType={StoreType}}}";
}
