/*
 * Registers the profile classes as singletons, so that the SelfInfo filled by SelfInfoService is
 * the one others get injected.
 */
namespace Noxel.User;

public sealed class UserModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<UserEndpoint>();
        container.RegisterSingleton<UserService>();
        container.RegisterSingleton<SelfInfoService>();
        container.RegisterSingleton<SelfInfo>();
    }
}
