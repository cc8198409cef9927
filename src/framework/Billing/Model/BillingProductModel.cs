namespace BillingClientApi.Billing.Model;

/// <summary>A product as the store offers it.</summary>
public sealed class BillingProductModel(string storeProductId, ProductMetadata metadata)
{
    public string StoreProductId { get; } = storeProductId;
    public string LocalizedTitle { get; } = metadata.Title;
    public string LocalizedDescription { get; } = metadata.Description;
    public string ISOCurrencyCode { get; } = metadata.CurrencyCode;
    public decimal LocalizedPrice { get; } = metadata.Price;

    /// <summary>The price with its currency, as the store writes it.</summary>
    public string LocalizedPriceString { get; } = metadata.PriceText;
    public BillingCurrencyType CurrencyType => BillingCurrencyTypeExtension.ValueOf(ISOCurrencyCode);
}
