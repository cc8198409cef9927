namespace Kessor.Auth;

/// <summary>The game adds the endpoint, and overrides the software of each provider that it has.</summary>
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
        container.RegisterSingleton<AccountAdapterFactory>();
        container.RegisterSingleton<AccountAdapterManager>();
        container.RegisterSingleton<AuthUserService>();
        container.RegisterSingleton<IAuthFacade, AuthFacadeImpl>();
    }
}
