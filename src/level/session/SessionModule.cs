/*
 * Registers the session's services as singletons, so that classes which inject SessionRepository
 * work on the same session. The cutscene presentator alone is bound to the screen scope.
 */
namespace Noxel.Session;

public sealed class SessionModule : IIoCModule
{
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
    }
}
