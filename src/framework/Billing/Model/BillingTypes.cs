/*
 * Defines the store, product, start and receipt states that billing shares, and converts some of
 * them by name. The conversions rely on the spelling of the members, so renaming one can break
 * parsing or the step to the store's own product types.
 */
using System.Xml.Serialization;

namespace BillingClientApi.Billing.Model;

/// <summary>Which store a receipt comes from. The game server knows the numbers.</summary>
public enum BillingStoreType
{
    FAKE = 0,
    APPLE_APP_STORE = 1,
    GOOGLE_PLAY = 2,

    /// <summary>The web store.</summary>
    WEX = 3,
}

public enum BillingProductType
{
    [XmlEnum("consumable")] CONSUMABLE = 0,
    [XmlEnum("nonconsumable")] NON_CONSUMABLE = 1,
    [XmlEnum("subscription")] SUBSCRIPTION = 2,
}

public enum BillingInitializeReason
{
    OK = 0,
    UNKNOWN = 1,
    SERVICE_DISCONNECTED = 2,
    APP_NOT_KNOWN = 3,
    PURCHASING_UNAVAILABLE = 4,
    NO_PRODUCTS_AVAILABLE = 5,
    RESTRICTED_ON_DEVICE = 6,
}

/// <summary>The game server's verdict on a receipt.</summary>
public enum ReceiptValidationStatus
{
    CREATED = 0,
    SUCCESS = 1,
    ALREADY_SUCCESS = 2,
    CANCELLED = 3,
    ALREADY_CANCELLED = 4,
    ERROR = 5,
    INVALID_TRANSACTION_ID = 6,
}

public static class BillingStoreTypeExtension
{
    /// <summary>Reads camel case, such as "googlePlay".</summary>
    public static BillingStoreType ValueOf(string? name) => Enum.Parse<BillingStoreType>(
        string.Concat((name ?? "").Select((letter, i) => i > 0 && char.IsUpper(letter) ? "_" + letter : $"{char.ToUpperInvariant(letter)}")), ignoreCase: true);

    /// <summary>
    /// GOOGLE_PLAY becomes "GooglePlay", which ValueOf can read back; a number without a name gives
    /// an empty string.
    /// </summary>
    public static string GetName(this BillingStoreType type) => Enum.GetName(type) is { } name ? Capitalized(name) : "";

    /// <summary>
    /// Each part between underscores needs at least one letter, since the slice of an empty part
    /// throws.
    /// </summary>
    internal static string Capitalized(string name) => string.Concat(name.Split('_').Select(word => word[..1] + word[1..].ToLowerInvariant()));
}

public static class BillingProductTypeExtensions
{
    /// <summary>
    /// Matches by name, not number: NON_CONSUMABLE becomes "NonConsumable". A new member therefore
    /// needs its counterpart in ProductType, or Enum.Parse throws.
    /// </summary>
    public static ProductType ToStoreProductType(this BillingProductType type) =>
        Enum.Parse<ProductType>(BillingStoreTypeExtension.Capitalized(type.ToString()), ignoreCase: true);
}
