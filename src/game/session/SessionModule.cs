using IoC.Api;
using Noxel.Session.Repository;

namespace Noxel.Session;

public sealed class SessionModule : IIoCModule
{
    /// <summary>A service that does not exist yet has its place kept by its name.</summary>
    public void Configure(IIoCContainer container)
    {
        // SessionLogService
        // SessionService
        container.RegisterSingleton<SessionRepository>();
        // SessionBuilder
        // IterationService
        // SessionTimeService
        // SessionEndpoint
        // SessionCutscenePresentator (level)
        // SessionAdService (level)
    }
}
