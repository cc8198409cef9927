/*
 * Holds one billingProduct element of XML, filled from its attributes; without a productType it
 * stays CONSUMABLE, the value 0.
 */
using System.Xml.Serialization;

namespace BillingClientApi.Billing.Descriptor;

/// <summary>Something that is sold for money.</summary>
[XmlRoot("billingProduct")]
public sealed class BillingProductDescriptor
{
    [XmlAttribute("id")] public string Id { get; set; } = "";
    [XmlAttribute("productType")] public BillingProductType ProductType { get; set; }
    [XmlAttribute("storeProductId")] public string StoreProductId { get; set; } = "";
}
