using Noxel.Filter;

namespace Noxel;

/// <summary>The steps of the start, in their order.</summary>
internal static class StartFilters
{
    public static IAppFilter[] Create() =>
    [
        new IoCFilter(),
        new LocalConfigLoadFilter(),
        new ConfigureExceptionHandlerFilter(),
        // AdConsentFilter
        // FirebaseInitFilter
        // InitScreenFilter
        new ConfigLoadFilter(),
        // InitCloudServicesFilter
        new ConfigureServiceFilter(),
        // ApiInitFilter
        // AppSettingsFilter
        // AuthAppFilter
        // DescriptorFilter
        // UserLoadFilter
        // NetInitializeFilter
        // KochavaInitFilter
        // ConsoleFilter
        // AdFilter
        // SendPushTokenFilter
        // StartGameFilter
        new FinishInitFilter(),
    ];
}
