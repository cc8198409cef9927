namespace BillingClientApi.Billing.Dto;

public enum StoreProductType
{
    CONSUMABLE = 1,
    NON_CONSUMABLE = 2,
    SUBSCRIPTION = 3,
}

public enum PurchaseStatus
{
    SUCCESS = 0,
    ALREADY_SUCCESS = 1,
    FAIL = 2,
    PENDING = 3,
}

public enum PurchaseFailureReasonDto
{
    PURCHASING_UNAVAILABLE = 0,
    EXISTING_PURCHASE_PENDING = 1,
    PRODUCT_UNAVAILABLE = 2,
    SIGNATURE_INVALID = 3,
    USER_CANCELLED = 4,
    UNKNOWN = 5,
}

/// <summary>A product as the web store lists it.</summary>
public sealed record StoreProductDto(
    string ProductId, StoreProductType ProductType, string Name, string Description, string Price, string CurrencyCode, decimal LocalizedPrice, bool Active);

public sealed record PurchaseReceiptDto(string? PurchaseId, string? ProductId, PurchaseStatus Status, PurchaseFailureReasonDto FailureReason = default)
{
    public string AsText() => Json.Stringify(this);

    /// <summary>For the log, without the purchase's id: to the web store that id alone is proof of the payment.</summary>
    public override string ToString() => $"{ProductId} {Status} {FailureReason}";
}
