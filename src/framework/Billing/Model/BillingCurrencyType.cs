/*
 * Lists currency codes as an enum and converts between them and text. BillingProductModel passes
 * the store's code through ValueOf, and a code that isn't listed becomes UNKNOWN instead of an
 * exception.
 */
namespace BillingClientApi.Billing.Model;

/// <summary>The currencies of ISO 4217.</summary>
public enum BillingCurrencyType
{
    UNKNOWN = 0,
    /// <summary>
    /// The numbers follow from the position, so a code inserted in the middle shifts those after
    /// it.
    /// </summary>
    AFN, EUR, ALL, DZD, USD, AOA, XCD, ARS, AMD, AWG, AUD, AZN, BSD, BHD, BDT, BBD, BYN, BZD, XOF, BMD,
    INR, BTN, BOB, BOV, BAM, BWP, NOK, BRL, BND, BGN, BIF, CVE, KHR, XAF, CAD, KYD, CLP, CLF, CNY, COP,
    COU, KMF, CDF, NZD, CRC, HRK, CUP, CUC, ANG, CZK, DKK, DJF, DOP, EGP, SVC, ERN, SZL, ETB, FKP, FJD,
    XPF, GMD, GEL, GHS, GIP, GTQ, GBP, GNF, GYD, HTG, HNL, HKD, HUF, ISK, IDR, XDR, IRR, IQD, ILS, JMD,
    JPY, JOD, KZT, KES, KPW, KRW, KWD, KGS, LAK, LBP, LSL, ZAR, LRD, LYD, CHF, MOP, MKD, MGA, MWK, MYR,
    MVR, MRU, MUR, XUA, MXN, MXV, MDL, MNT, MAD, MZN, MMK, NAD, NPR, NIO, NGN, OMR, PKR, PAB, PGK, PYG,
    PEN, PHP, PLN, QAR, RON, RUB, RWF, SHP, WST, STN, SAR, RSD, SCR, SLL, SGD, XSU, SBD, SOS, SSP, LKR,
    SDG, SRD, SEK, CHE, CHW, SYP, TWD, TJS, TZS, THB, TOP, TTD, TND, TRY, TMT, UGX, UAH, AED, USN, UYU,
    UYI, UYW, UZS, VUV, VES, VND, YER, ZMW, ZWL, XBA, XBB, XBC, XBD, XTS, XXX, XAU, XPD, XPT, XAG,
}

public static class BillingCurrencyTypeExtension
{
    /// <summary>
    /// Enum.TryParse also accepts numbers and comma lists: without the letter check, "5" would
    /// become USD.
    /// </summary>
    public static BillingCurrencyType ValueOf(string? name) =>
        name != null && name.All(char.IsLetter) && Enum.TryParse<BillingCurrencyType>(name, ignoreCase: true, out var currency) ? currency : BillingCurrencyType.UNKNOWN;

    /// <summary>
    /// Gives an empty string for a number without a name.
    /// </summary>
    public static string GetName(this BillingCurrencyType currency) => Enum.GetName(currency) ?? "";
}
