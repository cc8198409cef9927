using IoC.Api;
using IoC.Scope;
using Noxel.Session.Repository;
using Noxel.Session.Service;

namespace Noxel.Session;

public sealed class SessionModule : IIoCModule
{
    /// <summary>A service that does not exist yet has its place kept by its name.</summary>
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<SessionLogService>();
        container.RegisterSingleton<SessionService>();
        container.RegisterSingleton<SessionRepository>();
        container.RegisterSingleton<SessionBuilder>();
        container.RegisterSingleton<IterationService>();
        container.RegisterSingleton<SessionTimeService>();
        container.RegisterSingleton<SessionEndpoint>();
        container.RegisterSingleton<SessionCutscenePresentator>(scope: ScopeType.SCREEN);
        // SessionAdService (level)
    }
}
