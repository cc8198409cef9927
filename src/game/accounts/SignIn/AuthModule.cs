using IoC.Api;
using Kessor.Auth.Endpoint;

namespace Noxel.Auth;

public sealed class AuthModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<IAccountEndpoint, AuthEndpoint>();
        container.RegisterSingleton<AuthEndpoint>(() => AppContext.Resolve<IAccountEndpoint>());
        container.RegisterSingleton<NoxelAuthService>();
    }
}
