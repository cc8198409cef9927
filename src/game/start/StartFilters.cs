using Noxel.Advert;
using Noxel.Auth;
using Noxel.Filter;
using Noxel.User;

namespace Noxel;

/// <summary>The steps of the start, in their order.</summary>
internal static class StartFilters
{
    public static IAppFilter[] Create() =>
    [
        new IoCFilter(),
        new LocalConfigLoadFilter(),
        new ConfigureExceptionHandlerFilter(),
        new AdConsentFilter(),
        new FirebaseInitFilter(),
        new InitScreenFilter(),
        new ConfigLoadFilter(),
        new InitCloudServicesFilter(),
        new ConfigureServiceFilter(),
        new ApiInitFilter(),
        new AppSettingsFilter(),
        new AuthAppFilter(),
        new DescriptorFilter(),
        new UserLoadFilter(),
        new NetInitializeFilter(),
        new KochavaInitFilter(),
        new ConsoleFilter(),
        new AdFilter(),
        new SendPushTokenFilter(),
        new StartGameFilter(),
        new FinishInitFilter(),
    ];
}
