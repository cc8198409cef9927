/*
 * Registers the tutorial's services with the container, each as a singleton in the screen scope.
 */
namespace Noxel.Tutorial;

public sealed class TutorialModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<TutorialUIManager>(scope: ScopeType.SCREEN);
        container.RegisterSingleton<TutorialService>(scope: ScopeType.SCREEN);
        container.RegisterSingleton<TutorialWorldArrowManager>(scope: ScopeType.SCREEN);
        container.RegisterSingleton<TutorialAudioManager>(scope: ScopeType.SCREEN);
        // Has to be shared: it remembers which locks are taken, and a second instance could take
        // the same lock again.
        container.RegisterSingleton<TutorialHold>(scope: ScopeType.SCREEN);
        container.RegisterSingleton<TutorialDeeds>(scope: ScopeType.SCREEN);
        container.RegisterSingleton<PlayerSight>(scope: ScopeType.SCREEN);
        container.RegisterSingleton<Calm>(scope: ScopeType.SCREEN);
        container.RegisterSingleton<RailingService>(scope: ScopeType.SCREEN);
    }
}
