/*
 * Registers the quest services as singletons, the manager and its presentator in screen scope, the
 * console service without one.
 */
namespace Noxel.Quest;

public sealed class QuestModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<QuestManager>(scope: ScopeType.SCREEN);
        container.RegisterSingleton<ConsoleQuestService>();
        container.RegisterSingleton<QuestPresentator>(scope: ScopeType.SCREEN);
    }
}
