namespace Purchasing;

public enum ProductType
{
    /// <summary>Can be bought again and again.</summary>
    Consumable,
    NonConsumable,
    Subscription,
}

public sealed record ProductDefinition(string Id, ProductType Type);

/// <summary>What the store tells its buyers.</summary>
public sealed record ProductMetadata(string Title, string Description, string PriceText, decimal Price, string CurrencyCode);

/// <summary>A product that the store sells. A receipt means that the product has been paid and the order is still open.</summary>
public sealed record ProductDescription(ProductDefinition Definition, ProductMetadata Metadata, string? Receipt = null, string? TransactionId = null);

/// <summary>A product of the game, and its order while one is open.</summary>
public sealed class Product(ProductDefinition definition)
{
    public ProductDefinition Definition { get; } = definition;

    /// <summary>Null for a product that the store doesn't know.</summary>
    public ProductMetadata? Metadata { get; internal set; }

    public bool ForSale => Metadata != null;

    /// <summary>JSON whose member "Store" names the store and whose "Payload" is what the store wrote. Never logged.</summary>
    public string? Receipt { get; internal set; }
    public string? TransactionId { get; internal set; }

    public override string ToString() => $"{Definition.Id} ({Definition.Type})";
}
