/*
 * Registers the sign-in and account-linking services as singletons.
 */
namespace Noxel.Auth;

public sealed class AuthModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<IAccountEndpoint, AuthEndpoint>();
        // Resolves to the instance registered for the interface above; a plain registration would
        // make a second endpoint for those who ask for the class.
        container.RegisterSingleton<AuthEndpoint>(() => AppContext.Resolve<IAccountEndpoint>());
        container.RegisterSingleton<NoxelAuthService>();
        // Replaces the registered Facebook SDK; Config.DevNetwork picks which one when the factory
        // runs.
        container.OverrideSingleton<IFacebookSdk>(() => Config.DevNetwork ? new DevNetworkSdk() : new NoFacebookSdk());
        container.RegisterSingleton<AttachFacebookService>();
        container.RegisterSingleton<FacebookInfoService>();
        container.RegisterSingleton<AttachAccountService>();
        container.RegisterSingleton<SaveProgressListener>();
    }
}
