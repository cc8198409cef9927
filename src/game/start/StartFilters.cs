/*
 * Lists the steps that start the game, as new objects at each call. A step that calls neither Next
 * nor Fail on the chain holds up all that follow.
 */
namespace Noxel;

/// <summary>The steps of the start, in their order.</summary>
public sealed class StartFilters : SceneComponent, IStartSteps
{
    /// <summary>
    /// ApiInitFilter reads Config.ApiUrl and so follows ConfigLoadFilter. ConsoleFilter reads the
    /// user's role and so follows UserLoadFilter.
    /// </summary>
    public IAppFilter[] Create() =>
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
