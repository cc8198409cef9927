/*
 * Describes the obstacles of a level in two halves that meet in WorldObjectType. Rows names the
 * controller class for each type, and each model class below sets its own ObjectType to one of
 * those types in OnFieldsSet. The base class of a model goes with the controller in its row: tool
 * models with the tool controllers, state models with the state controllers. A new obstacle
 * therefore needs both a row and a model.
 */
namespace Noxel.Location.Model;

/// <summary>Things that bar the way until they are opened or removed, most of them with a tool.</summary>
internal static class LockThings
{
    /// <summary>
    /// Several types share a controller class, so what sets a chain apart from a lock here is its
    /// type and its model, not its controller.
    /// </summary>
    public static readonly ControllerData[] Rows =
    [
        ControllerData.State<DefaultToolInteractController>(WorldObjectType.LOCK),
        ControllerData.State<DefaultToolInteractController>(WorldObjectType.CHAIN),
        ControllerData.State<DefaultToolInteractController>(WorldObjectType.LATTICE),
        ControllerData.State<DefaultToolInteractController>(WorldObjectType.METAL_GRID),
        ControllerData.State<MultiToolInteractController>(WorldObjectType.CELL),
        ControllerData.State<TriggerStateObjectObjectController>(WorldObjectType.LATCH),
        ControllerData.State<StateInteractObjectController>(WorldObjectType.BARRIER),
        ControllerData.State<StateInteractObjectController>(WorldObjectType.LOCKER_LIBRA),
        ControllerData.State<StateInteractObjectController>(WorldObjectType.BASE_HANDLE),
    ];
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

public sealed class MetalGridModel : ToolInteractModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.METAL_GRID;
}

/// <summary>
/// Unlike the four models above, this one has two parts to deal with, hence the multi-tool base
/// class and the MultiToolInteractController in its row.
/// </summary>
public sealed class CellModel : MultiToolInteractModel
{
    protected override void OnFieldsSet()
    {
        ObjectType = WorldObjectType.CELL;
        // Ties a state to each part by name: pfFireiron goes with PULLED, pfCellPadlock with OPEN.
        // A name that is changed elsewhere has to change here too.
        AddObjectState("pfFireiron", ObjectState.PULLED);
        AddObjectState("pfCellPadlock", ObjectState.OPEN);
    }
}

/// <summary>
/// Its row has a trigger controller, the only one in the table, to go with this base class.
/// </summary>
public sealed class LatchModel : TriggerStateModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.LATCH;
}

public sealed class BarrierModel : StateInteractObjectModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.BARRIER;
}

/// <summary>The game doesn't use this class.</summary>
public sealed class LockerLibraModel : StateInteractObjectModel
{
    protected override void OnFieldsSet()
    {
        ObjectType = WorldObjectType.LOCKER_LIBRA;
        AddTransition(ObjectState.BLOCKED, ObjectState.OPEN, TransitionType.COMMON);
    }
}

/// <summary>The game doesn't use this class.</summary>
public sealed class BaseHandleModel : StateInteractObjectModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.BASE_HANDLE;
}
