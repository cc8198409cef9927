/*
 * Lists which controller and model class serve each type of tool, weapon and ammunition.
 */
namespace Noxel.Location;

/// <summary>Controllers of the things that the player carries, of weapons and their ammunition.</summary>
internal static class ToolControllers
{
    /// <summary>
    /// The second type argument matches the parameter of the controller's Init. Floor tools, locks
    /// and weapons therefore say ToolModel, yet their Init casts to a subclass, so their objects
    /// must carry GroundToolModel, ToolDoorLockModel or WeaponModel.
    /// </summary>
    public static readonly ControllerData[] Rows =
    [
        ControllerData.Plain<DefaultToolObjectController, ToolModel>(WorldObjectType.TOOL),
        ControllerData.Plain<DefaultToolObjectController, ToolModel>(WorldObjectType.TRAP_TOOL),
        ControllerData.Plain<DefaultToolObjectController, ToolModel>(WorldObjectType.PLAYER_TRAP_TOOL),
        ControllerData.Plain<GroundToolObjectController, ToolModel>(WorldObjectType.GROUND_TOOL),
        ControllerData.Plain<ToolDoorLockController, ToolModel>(WorldObjectType.TOOL_DOOR_LOCK),
        ControllerData.Plain<WeaponController, ToolModel>(WorldObjectType.WEAPON),
        ControllerData.Plain<AmmoBoxController, AmmoBoxModel>(WorldObjectType.AMMO_BOX),
        ControllerData.Plain<SingleAmmoController, AmmoBoxModel>(WorldObjectType.SINGLE_AMMO),
        ControllerData.Plain<BulletController, BulletModel>(WorldObjectType.BULLET),
    ];
}
