/*
 * Registers the spawn service as a singleton in screen scope.
 */
namespace Noxel.Spawn;

public sealed class SpawnModule : IIoCModule
{
    public void Configure(IIoCContainer container) => container.RegisterSingleton<SpawnService>(scope: ScopeType.SCREEN);
}
