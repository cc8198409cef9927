/*
 * Registers the hint classes as singletons for injection, all in SCREEN scope except the rules
 * service and the rule repository, which take the container's default.
 */
namespace Noxel.Suggest;

public sealed class SuggestModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<SuggestMessageService>(scope: ScopeType.SCREEN);
        container.RegisterSingleton<SuggestRulesService>();
        container.RegisterSingleton<SuggestPathService>(scope: ScopeType.SCREEN);
        container.RegisterSingleton<SuggestWarningService>(scope: ScopeType.SCREEN);
        container.RegisterSingleton<SuggestService>(scope: ScopeType.SCREEN);
        container.RegisterSingleton<SuggestOfferService>(scope: ScopeType.SCREEN);
        container.RegisterSingleton<SuggestHandlerManager>(scope: ScopeType.SCREEN);
        container.RegisterSingleton<SuggestWorldArrowManager>(scope: ScopeType.SCREEN);
        // SuggestHandlerManager.Renew goes by the Shown flag kept here, not by its own step, which
        // is null in a new manager.
        container.RegisterSingleton<SuggestRuleRepository>();
    }
}
