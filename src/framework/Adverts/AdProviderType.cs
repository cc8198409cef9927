namespace Ad.Model;

/// <summary>Where adverts come from. This build has <see cref="FAKE"/>, <see cref="NONE"/> and <see cref="CLEVER"/>.</summary>
public enum AdProviderType
{
    FAKE = 0,
    ADMOB = 1,
    MOPUB = 2,
    NONE = 3,
    ENGINE_ADS = 4,
    CLEVER = 5,
    PARTNER_ADS = 6,
    YANDEX = 7,
}
