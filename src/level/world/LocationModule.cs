/*
 * Registers the services of a level as singletons, so that classes such as the dialogs get the
 * same instance injected. Most go through Level, which ties them to the SCREEN scope.
 * PauseService, ObjectAdviceService and LearnedLessonsRepository are registered directly, without
 * that scope, and so fall under the default scope of RegisterSingleton. Configure only registers;
 * it asks the container for no instance.
 */
namespace Noxel.Location;

/// <summary>The services of a level. They live as long as its screen.</summary>
public sealed class LocationModule : IIoCModule
{
    public void Configure(IIoCContainer container)
    {
        Level<PlayerService>(container);
        Level<Waking>(container);
        Level<LocationObjectCreateService>(container);
        Level<SelectService>(container);
        Level<MenuItemFactory>(container);
        Level<SafePlaceWorldService>(container);
        Level<DoorWorldService>(container);
        Level<DoorLockWorldService>(container);
        Level<ObjectAdviceInfoService>(container);
        Level<AnswerService>(container);
        Level<PlayerTrapToolService>(container);
        Level<WeaponService>(container);
        Level<StateService>(container);
        Level<DefaultTransitionService>(container);
        Level<BellService>(container);
        Level<RatService>(container);
        Level<FlashlightService>(container);
        Level<WaypointService>(container);
        Level<CraftService>(container);
        Level<UseToolOnGroundService>(container);
        Level<CameraEffectService>(container);
        Level<PlayerSoundService>(container);
        Level<NavMeshUtils>(container);
        Level<StairsService>(container);
        Level<CalendarService>(container);
        Level<StormService>(container);
        Level<PlayerObstacleService>(container);
        Level<PinService>(container);
        // Has no SCREEN scope, unlike its neighbours. Its PrepareLevel clears the pause flags and
        // the time scale which the last level left behind, so a service that keeps state across
        // levels needs such a reset.
        container.RegisterSingleton<PauseService>();
        Level<TrapService>(container);
        Level<SecurityCameraScreenService>(container);
        Level<MonsterService>(container);
        Level<TutorialMonsterService>(container);
        Level<RightMenuManager>(container);
        Level<LeftMenuManager>(container);
        Level<BottomtMenuManager>(container);
        Level<CrossChairManager>(container);
        Level<NoteService>(container);
        Level<ButtonService>(container);
        Level<ButtonEndpoint>(container);
        Level<DistanceStateObjectService>(container);
        Level<PostProcessingService>(container);
        Level<PostProcessingMediator>(container);
        Level<KeyboardWorldService>(container);
        container.RegisterSingleton<ObjectAdviceService>();
        Level<NoxelBuilderManager>(container);
        Level<HouseRooms>(container);
        Level<HuntMusic>(container);
        Level<InterruptedHunt>(container);
        // Registered without the SCREEN scope, whereas DeathLessonService below has it.
        container.RegisterSingleton<LearnedLessonsRepository>();
        Level<DeathLessonService>(container);
    }

    /// <summary>
    /// Names the scope in one place. A service registered past this method gets another lifetime,
    /// so choose between the two by whether its state should end with the screen.
    /// </summary>
    private static void Level<T>(IIoCContainer container) => container.RegisterSingleton<T>(scope: ScopeType.SCREEN);
}
