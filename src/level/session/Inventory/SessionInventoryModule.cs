/*
 * Registers the inventory manager and the tool service as single instances in the screen scope.
 */
namespace Noxel.Session.Service;

public sealed class SessionInventoryModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<SessionInventoryManager>(scope: ScopeType.SCREEN);
        container.RegisterSingleton<ToolService>(scope: ScopeType.SCREEN);
    }
}
