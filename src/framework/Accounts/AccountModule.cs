using IoC.Api;
using Kessor.Auth.Adapter;
using Kessor.Auth.Repository;
using Kessor.Auth.Service;

namespace Kessor.Auth;

/// <summary>The game adds the endpoint.</summary>
public sealed class AccountModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<FakeAccountAdapter>();
        container.RegisterSingleton<DeviceAccountAdapter>();
        container.RegisterSingleton<AuthUserRepository>();
        container.RegisterSingleton<AccountRepository>();
        container.RegisterSingleton<AccountAdapterFactory>();
        container.RegisterSingleton<AccountAdapterManager>();
        container.RegisterSingleton<AuthUserService>();
        container.RegisterSingleton<IAuthFacade, AuthFacadeImpl>();
    }
}
