/*
 * Tells the container which classes carry out sign-in, each as a single shared object. Five
 * provider interfaces are bound to "No..." classes, so that the adapters can be built on a
 * platform without that provider's software; AppleAccountAdapter, for one, then rejects a sign-in
 * because Supported is false. The other classes are registered under their own type, except for
 * the facade, which callers get by its interface.
 */
namespace Kessor.Auth;

/// <summary>
/// Registers accounts without any provider's own software. The game registers the <see cref="IAccountEndpoint"/>, and overrides
/// the "No..." classes of those providers whose software it includes.
/// </summary>
public sealed class AccountModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<IFacebookSdk, NoFacebookSdk>();
        container.RegisterSingleton<IGoogleSignIn, NoGoogleSignIn>();
        container.RegisterSingleton<IPlayGames, NoPlayGames>();
        container.RegisterSingleton<IAppleSignIn, NoAppleSignIn>();
        container.RegisterSingleton<IGameCenter, NoGameCenter>();
        container.RegisterSingleton<VkApiClient>();
        // One shared object, because the permissions and field lists that its Configure reads are
        // kept in the driver itself.
        container.RegisterSingleton<FacebookDriver>();
        container.RegisterSingleton<VkDriver>();
        container.RegisterSingleton<FakeAccountAdapter>();
        container.RegisterSingleton<GooglePlayGameAccountAdapter>();
        container.RegisterSingleton<DeviceAccountAdapter>();
        container.RegisterSingleton<AppleGameCenterAccountAdapter>();
        container.RegisterSingleton<FacebookAccountAdapter>();
        container.RegisterSingleton<AppleAccountAdapter>();
        container.RegisterSingleton<GoogleAccountAdapter>();
        container.RegisterSingleton<AppleUserRepository>();
        container.RegisterSingleton<VkTokenRepository>();
        container.RegisterSingleton<FbSocialTokenRepository>();
        container.RegisterSingleton<VkAdapterFactory>();
        container.RegisterSingleton<AuthUserRepository>();
        container.RegisterSingleton<AccountRepository>();
        // Shared as well: its table of adapters stays empty until Configure has run on that very
        // object.
        container.RegisterSingleton<AccountAdapterFactory>();
        container.RegisterSingleton<AccountAdapterManager>();
        container.RegisterSingleton<AuthUserService>();
        container.RegisterSingleton<IAuthFacade, AuthFacadeImpl>();
    }
}
