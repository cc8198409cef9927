/*
 * Binds the services and repositories for saving and restoring a game as singletons, so that
 * SnapshotNetService and SnapshotQuitService, for instance, work on the same
 * SnapshotAutosaveRepository.
 */
namespace Noxel.Snapshot;

public sealed class SnapshotModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<NoxelSnapshotService>();
        container.RegisterSingleton<SnapshotApplyService>();
        container.RegisterSingleton<SnapshotCreateService>();
        container.RegisterSingleton<SnapshotSpawnService>();
        container.RegisterSingleton<SnapshotRepository>();
        container.RegisterSingleton<ObjectSnapshotMapper>(scope: ScopeType.SCREEN);
        container.RegisterSingleton<SnapshotNetService>();
        container.RegisterSingleton<SnapshotEndpoint>();
        container.RegisterSingleton<EarningService>();
        container.RegisterSingleton<AsideGames>();
        container.RegisterSingleton<SnapshotAutosaveRepository>();
        // The producer is bound to the SCREEN scope, while SnapshotQuitService takes the default
        // one. That service holds an IoCProvider and calls Require only after it has found a
        // world.
        container.RegisterSingleton<SnapshotAutosaveProducer>(scope: ScopeType.SCREEN);
        container.RegisterSingleton<SnapshotAutosaveConsumer>(scope: ScopeType.SCREEN);
        container.RegisterSingleton<SnapshotQuitService>();
        container.RegisterSingleton<KnownHouseRepository>();
        container.RegisterSingleton<EndedGameRepository>();
        container.RegisterSingleton<BrokenGameRepository>();
    }
}
