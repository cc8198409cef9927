/*
 * Registers the reporting services as singletons. The quest, tool and craft reporters get the
 * screen scope, while the StatsService they log through is registered without naming a scope.
 */
namespace Noxel.Stats;

/// <summary>Registers the services that report what players do.</summary>
public sealed class PirrowModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<StatsService>();
        container.RegisterSingleton<PirrowEndpoint>();
        container.RegisterSingleton<InstallAppInfoRepository>();
        container.RegisterSingleton<QuestStatsService>(scope: ScopeType.SCREEN);
        container.RegisterSingleton<ToolStatsMediator>(scope: ScopeType.SCREEN);
        container.RegisterSingleton<CraftStatsMediator>(scope: ScopeType.SCREEN);
    }
}
