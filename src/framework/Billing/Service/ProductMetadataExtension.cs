/*
 * Joins a product's title, description, price and currency into one line, used when a failed
 * purchase is logged.
 */
namespace BillingClientApi.Billing.Extension;

public static class ProductMetadataExtension
{
    public static string AsText(this ProductMetadata metadata) =>
        $"Title={metadata.Title}, Description={metadata.Description}, Price={metadata.PriceText}, Currency={metadata.CurrencyCode}";
}
