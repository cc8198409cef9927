/*
 * Ties types of world object to the controllers that serve them, and mostly to a model as well.
 * The player and the monster have callbacks that fill the model from the current session and then
 * hand it to the controller, which so starts with finished data. The other rows name only types.
 * The cupboard, the bed and the hiding area share one controller, which tells a cupboard from the
 * rest by its model's ObjectType.
 */
namespace Noxel;

/// <summary>The controllers of the player, the monster and the rat, and of the things that belong to them.</summary>
internal static class ActorControllers
{
    public static readonly ControllerData[] Rows =
    [
        ControllerData.Own<PlayerController, PlayerModel>(WorldObjectType.PLAYER, (controller, model) =>
        {
            model.Init(Session.Player);
            controller.Init(model);
        }),
        ControllerData.Own<MonsterController, MonsterModel>(WorldObjectType.MONSTER, (controller, model) =>
        {
            model.Init(Session.Monster);
            controller.Init(model);
        }),
        ControllerData.Plain<SafePlaceController, SafePlaceModel>(WorldObjectType.CUPBOARD),
        ControllerData.Plain<SafePlaceController, SafePlaceModel>(WorldObjectType.BED),
        ControllerData.Plain<SafePlaceController, SafePlaceModel>(WorldObjectType.HIDE_AREA),
        ControllerData.Plain<FlashlightTakeController, FlashlightModel>(WorldObjectType.FLASHLIGHT),
        ControllerData.State<TrapController>(WorldObjectType.MONSTER_TRAP),
        ControllerData.State<PlayerTrapController>(WorldObjectType.PLAYER_TRAP),
        ControllerData.State<RatController>(WorldObjectType.RAT),
        ControllerData.State<StateInteractObjectController>(WorldObjectType.RAT_DISH),
        ControllerData.Plain<WaypointController, WaypointModel>(WorldObjectType.WAYPOINT),
        ControllerData.Plain<OffMeshController, OffMeshModel>(WorldObjectType.OFF_MESH),
        ControllerData.Plain<PlayerObstacleController, PrefabModel>(WorldObjectType.PLAYER_OBSTACLE),
    ];

    /// <summary>
    /// Looked up on each access, so building the table needs no session; one must exist when a
    /// callback runs.
    /// </summary>
    private static Noxel.Session.Model.GameSession Session => AppContext.Resolve<SessionRepository>().Require();
}
