/*
 * Registers the scenario service and its endpoint as singletons without a screen scope.
 */
namespace Noxel.SpawnScenario;

public sealed class SpawnScenarioModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<SpawnScenarioService>();
        container.RegisterSingleton<SpawnScenarioEndpoint>();
    }
}
