namespace BillingClientApi.Billing.Model;

/// <summary>What the game sells, and where.</summary>
public sealed class BillingConfig
{
    private BillingConfig(IReadOnlyDictionary<string, BillingProductType> products) =>
        Products = new Dictionary<string, BillingProductType>(products);

    /// <summary>By the ids that the store knows.</summary>
    public IReadOnlyDictionary<string, BillingProductType> Products { get; }
    public BillingStoreType StoreType { get; private set; } = BillingStoreType.FAKE;
    public bool Fake => StoreType == BillingStoreType.FAKE;

    /// <summary>Receipts are looked at here before the game server gets them.</summary>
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
