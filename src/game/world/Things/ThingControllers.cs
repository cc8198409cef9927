/*
 * Lists which controller class runs which type of world object, for things that need no controller
 * class of their own. The rows are grouped by how a thing is worked: by selecting it, by
 * interaction, with one tool, with several tools, by a trigger, or by distance. It is a plain
 * table without logic, and each type stands in it once.
 */
using Noxel.Location.Model;

namespace Noxel.Location;

/// <summary>Controllers of things that only change their state.</summary>
internal static class ThingControllers
{
    /// <summary>
    /// The controller has to suit the model class that sets the same type. LampModel is a plain
    /// StateModel and LAMP goes with SelectableStateObjectController; BoardModel is a
    /// ToolInteractModel and BOARD goes with DefaultToolInteractController; PumpModel is a
    /// MultiToolInteractModel and PUMP goes with MultiToolInteractController. Whoever moves a thing
    /// to another base model should look at its row here too, and a new kind of thing needs both a
    /// model and a row. The array is shared and readonly protects only the reference, so its rows
    /// must not be overwritten.
    /// </summary>
    public static readonly ControllerData[] Rows =
    [
        ControllerData.State<SelectableStateObjectController>(WorldObjectType.MOVING_BOARD),
        ControllerData.State<SelectableStateObjectController>(WorldObjectType.LAMP),
        ControllerData.State<SelectableStateObjectController>(WorldObjectType.LEVER),
        ControllerData.State<SelectableStateObjectController>(WorldObjectType.FRIDGE),
        ControllerData.State<StateInteractObjectController>(WorldObjectType.LOCKER),
        ControllerData.State<StateInteractObjectController>(WorldObjectType.FUSE_BOX),
        ControllerData.State<StateInteractObjectController>(WorldObjectType.WATER),
        ControllerData.State<StateInteractObjectController>(WorldObjectType.VALVE),
        ControllerData.State<StateInteractObjectController>(WorldObjectType.SWITCH),
        ControllerData.State<StateInteractObjectController>(WorldObjectType.RAT_DISH),
        ControllerData.State<StateInteractObjectController>(WorldObjectType.RUNE),
        ControllerData.State<StateInteractObjectController>(WorldObjectType.LOCKER_LIBRA),
        ControllerData.State<StateInteractObjectController>(WorldObjectType.BASE_HANDLE),
        ControllerData.State<StateInteractObjectController>(WorldObjectType.RITUAL_DARK_BOOK),
        ControllerData.State<StateInteractObjectController>(WorldObjectType.BARRIER),
        ControllerData.State<DefaultToolInteractController>(WorldObjectType.BOARD),
        ControllerData.State<DefaultToolInteractController>(WorldObjectType.MIRROR),
        ControllerData.State<DefaultToolInteractController>(WorldObjectType.LOCK),
        ControllerData.State<DefaultToolInteractController>(WorldObjectType.CHAIN),
        ControllerData.State<DefaultToolInteractController>(WorldObjectType.LATTICE),
        ControllerData.State<DefaultToolInteractController>(WorldObjectType.CANDLE),
        ControllerData.State<DefaultToolInteractController>(WorldObjectType.FLOOR_REPAIRING_BOARD),
        ControllerData.State<DefaultToolInteractController>(WorldObjectType.PEDESTAL_COFFIN),
        ControllerData.State<DefaultToolInteractController>(WorldObjectType.METAL_GRID),
        ControllerData.State<MultiToolInteractController>(WorldObjectType.FIREPLACE),
        ControllerData.State<MultiToolInteractController>(WorldObjectType.CELL),
        ControllerData.State<MultiToolInteractController>(WorldObjectType.COFFIN),
        ControllerData.State<MultiToolInteractController>(WorldObjectType.PUMP),
        ControllerData.State<MultiToolInteractController>(WorldObjectType.DARK_BOOK),
        ControllerData.State<TriggerStateObjectObjectController>(WorldObjectType.DROPPING_ANIMATION_OBJECT),
        ControllerData.State<TriggerStateObjectObjectController>(WorldObjectType.TRIGGER_ANIMATION_OBJECT),
        ControllerData.State<TriggerStateObjectObjectController>(WorldObjectType.LATCH),
        ControllerData.State<TriggerStateObjectObjectController>(WorldObjectType.SHELF),
        ControllerData.State<DistanceStateObjectController>(WorldObjectType.JUMPING_CLOWN),
    ];
}
