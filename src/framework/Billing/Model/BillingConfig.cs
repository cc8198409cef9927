namespace BillingClientApi.Billing.Model;

/// <summary>What the game sells, and where.</summary>
public sealed class BillingConfig
{
    private BillingConfig(IReadOnlyDictionary<string, BillingProductType> products) =>
        Products = new Dictionary<string, BillingProductType>(products);

    /// <summary>The products for sale, by their ids in the store.</summary>
    public IReadOnlyDictionary<string, BillingProductType> Products { get; }
    public BillingStoreType StoreType { get; private set; } = BillingStoreType.FAKE;
    public bool Fake => StoreType == BillingStoreType.FAKE;

    /// <summary>Whether receipts are checked on this device before the game server gets them.</summary>
    public bool ValidateOnClient { get; private set; }

    public static BillingConfig Create(IReadOnlyDictionary<string, BillingProductType> products) => new(products);

    public BillingConfig SetStoreType(BillingStoreType type)
    {
        StoreType = type;
        return this;
    }

    public BillingConfig SetValidateOnClient()
    {
        ValidateOnClient = true;
        return this;
    }
}
