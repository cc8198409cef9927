using IoC.Api;
using IoC.Scope;

namespace Noxel.Location;

/// <summary>The services of a level. They live as long as its screen.</summary>
public sealed class LocationModule : IIoCModule
{
    /// <summary>A service that does not exist yet has its place kept by its name.</summary>
    public void Configure(IIoCContainer container)
    {
        // PlayerService
        Level<LocationObjectCreateService>(container);
        // SelectService
        // MenuItemFactory
        // SafePlaceWorldService
        // DoorWorldService
        // DoorLockWorldService
        // ObjectAdviceInfoService
        // PlayerTrapToolService
        // WeaponService
        Level<StateService>(container);
        Level<DefaultTransitionService>(container);
        Level<BellService>(container);
        Level<RatService>(container);
        // FlashlightService
        // WaypointService
        Level<CraftService>(container);
        // UseToolOnGroundService
        // CameraEffectService
        // PlayerSoundService
        Level<NavMeshUtils>(container);
        // StairsService
        // CalendarService
        // StormService
        // PlayerObstacleService
        // PinService
        container.RegisterSingleton<PauseService>();
        // TrapService
        // SecurityCameraScreenService
        // MonsterService
        // TutorialMonsterService
        // RightMenuManager
        // LeftMenuManager
        // BottomtMenuManager
        // CrossChairManager
        // NoteService
        // ButtonService
        // ButtonEndpoint
        Level<DistanceStateObjectService>(container);
        // PostProcessingService
        // PostProcessingMediator
        // KeyboardWorldService
        // ObjectAdviceService (whole run)
        Level<NoxelBuilderManager>(container);
    }

    private static void Level<T>(IIoCContainer container) => container.RegisterSingleton<T>(scope: ScopeType.SCREEN);
}
