/*
 * Registers the monster's senses with one instance of each per screen. The manager comes from a
 * factory, because it has to be given its monster before anyone uses it.
 */
namespace Noxel.Monster;

public sealed class SensorModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        container.RegisterSingleton<NoizeWorldService>(scope: ScopeType.SCREEN);
        container.RegisterSingleton<FootstepsNoizeWorldService>(scope: ScopeType.SCREEN);
        container.RegisterSingleton<MonsterSensorManager>(CreateMonsterService, null, ScopeType.SCREEN);
    }

    private static MonsterSensorManager CreateMonsterService()
    {
        var manager = new MonsterSensorManager();
        // Takes the monster from the world, so the world must be resolvable when the manager is
        // created.
        manager.Init(AppContext.Resolve<NoxelWorld>().Monster);
        return manager;
    }
}
