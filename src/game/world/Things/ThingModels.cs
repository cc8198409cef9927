/*
 * Gives each kind of thing a model class that fixes its ObjectType in OnFieldsSet. The base class
 * decides how the thing can be worked: by state alone, by interaction, with one tool, with several
 * tools, by a trigger or by distance. Most classes add nothing more, while the ones for several
 * tools also tie names to object states, and one adds a transition. No override calls its base
 * method, so work put into a base class's OnFieldsSet would not run for these models.
 */
namespace Noxel.Location.Model;

// One class for each kind of thing: it names the kind, whatever the template says.

public sealed class LampModel : StateModel
{
    /// <summary>
    /// The assignment replaces whatever ObjectType held before, so a wrong type in the data does no
    /// harm here.
    /// </summary>
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.LAMP;
}

public sealed class LeverModel : StateModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.LEVER;
}

public sealed class FridgeModel : StateModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.FRIDGE;
}

public sealed class MovingBoardModel : StateModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.MOVING_BOARD;
}

/// <summary>
/// The base class goes with the controller listed for the type: models of this base have
/// StateInteractObjectController in the table of controllers, and a change of one calls for a
/// change of the other.
/// </summary>
public sealed class LockerStateModel : StateInteractObjectModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.LOCKER;
}

public sealed class FuseBoxModel : StateInteractObjectModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.FUSE_BOX;
}

public sealed class WaterModel : StateInteractObjectModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.WATER;
}

public sealed class ValveModel : StateInteractObjectModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.VALVE;
}

public sealed class SwitchModel : StateInteractObjectModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.SWITCH;
}

public sealed class RatDishModel : StateInteractObjectModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.RAT_DISH;
}

public sealed class RuneModel : StateInteractObjectModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.RUNE;
}

public sealed class BaseHandleModel : StateInteractObjectModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.BASE_HANDLE;
}

public sealed class RitualDarkBookModel : StateInteractObjectModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.RITUAL_DARK_BOOK;
}

public sealed class BarrierModel : StateInteractObjectModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.BARRIER;
}

public sealed class LockerLibraModel : StateInteractObjectModel
{
    protected override void OnFieldsSet()
    {
        ObjectType = WorldObjectType.LOCKER_LIBRA;
        // Besides its type, this locker gets a direct way from BLOCKED to OPEN, as a COMMON
        // transition. The other models of this base class add none here.
        AddTransition(ObjectState.BLOCKED, ObjectState.OPEN, TransitionType.COMMON);
    }
}

/// <summary>
/// Models of this base go with TriggerStateObjectObjectController in the table of controllers.
/// </summary>
public sealed class LatchModel : TriggerStateModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.LATCH;
}

public sealed class ShelfModel : TriggerStateModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.SHELF;
}

public sealed class DroppingAnimationObjectModel : TriggerStateModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.DROPPING_ANIMATION_OBJECT;
}

public sealed class TriggerAnimationObjectModel : TriggerStateModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.TRIGGER_ANIMATION_OBJECT;
}

/// <summary>
/// The models for a single tool name only their type; unlike those for several tools, they tie no
/// tool names to states here.
/// </summary>
public sealed class BoardModel : ToolInteractModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.BOARD;
}

public sealed class MirrorModel : ToolInteractModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.MIRROR;
}

public sealed class LockModel : ToolInteractModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.LOCK;
}

public sealed class ChainModel : ToolInteractModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.CHAIN;
}

public sealed class LatticeModel : ToolInteractModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.LATTICE;
}

public sealed class CandleModel : ToolInteractModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.CANDLE;
}

public sealed class FloorRepairingBoardModel : ToolInteractModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.FLOOR_REPAIRING_BOARD;
}

public sealed class PedestalCoffinModel : ToolInteractModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.PEDESTAL_COFFIN;
}

public sealed class MetalGridModel : ToolInteractModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.METAL_GRID;
}

public sealed class FireplaceModel : MultiToolInteractModel
{
    protected override void OnFieldsSet()
    {
        ObjectType = WorldObjectType.FIREPLACE;
        // Each call ties one name to one state. The names are plain strings that the compiler does
        // not check, so a renamed prefab has to be renamed here as well.
        AddObjectState("pfPipe", ObjectState.CONNECTED);
        AddObjectState("pfLighter", ObjectState.FIRE);
        // Lighter and candle share the state FIRE, so either name leads to the same one.
        AddObjectState("pfCandle", ObjectState.FIRE);
        // ON_FIRE is a state apart from FIRE; the two must not be mixed up.
        AddObjectState("pfGlove", ObjectState.ON_FIRE);
    }
}

public sealed class CellModel : MultiToolInteractModel
{
    protected override void OnFieldsSet()
    {
        ObjectType = WorldObjectType.CELL;
        // Two names with two different states: the fire iron goes with PULLED, the padlock with
        // OPEN.
        AddObjectState("pfFireiron", ObjectState.PULLED);
        AddObjectState("pfCellPadlock", ObjectState.OPEN);
    }
}

public sealed class CoffinModel : MultiToolInteractModel
{
    protected override void OnFieldsSet()
    {
        ObjectType = WorldObjectType.COFFIN;
        // The only name tied here, yet the coffin keeps the base class for several tools, which
        // matches its MultiToolInteractController row.
        AddObjectState("pfSkull", ObjectState.CLOSE);
    }
}

public sealed class PumpModel : MultiToolInteractModel
{
    protected override void OnFieldsSet()
    {
        ObjectType = WorldObjectType.PUMP;
        AddObjectState("pfBelt", ObjectState.BELT_INSTALLED);
        AddObjectState("pfElectricTape", ObjectState.WIRE_FIXED);
        // The switch is tied to ANY, while belt and tape each have a state of their own.
        AddObjectState("pfSwitch", ObjectState.ANY);
    }
}

public sealed class DarkBookModel : MultiToolInteractModel
{
    protected override void OnFieldsSet()
    {
        ObjectType = WorldObjectType.DARK_BOOK;
        // The chain goes with UNLOCK and the flask with ON, so each name has its own state.
        AddObjectState("pfChainBook", ObjectState.UNLOCK);
        AddObjectState("pfFlask", ObjectState.ON);
    }
}

/// <summary>
/// The one model here that is based on distance; its row names DistanceStateObjectController.
/// </summary>
public sealed class JumpingClownModel : DistanceStateObjectModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.JUMPING_CLOWN;
}
