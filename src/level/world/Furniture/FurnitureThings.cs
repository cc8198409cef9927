/*
 * Ties each kind of furniture to the controller that runs it and to its model. A model sets its
 * ObjectType in OnFieldsSet, and the table names the controller for that same type, so a new kind
 * needs both. The base class of a model goes with its controller: those derived from
 * ToolInteractModel, for example, have rows with DefaultToolInteractController.
 */
namespace Noxel.Location.Model;

/// <summary>Furniture that the player can open, switch on or light.</summary>
internal static class FurnitureThings
{
    public static readonly ControllerData[] Rows =
    [
        ControllerData.State<SelectableStateObjectController>(WorldObjectType.LAMP),
        ControllerData.State<SelectableStateObjectController>(WorldObjectType.FRIDGE),
        ControllerData.State<StateInteractObjectController>(WorldObjectType.LOCKER),
        ControllerData.State<MultiToolInteractController>(WorldObjectType.FIREPLACE),
        ControllerData.State<DefaultToolInteractController>(WorldObjectType.CANDLE),
        ControllerData.State<DefaultToolInteractController>(WorldObjectType.MIRROR),
        ControllerData.State<TriggerStateObjectObjectController>(WorldObjectType.SHELF),
    ];
}

public sealed class LampModel : StateModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.LAMP;
}

public sealed class FridgeModel : StateModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.FRIDGE;
}

public sealed class LockerStateModel : StateInteractObjectModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.LOCKER;
}

public sealed class FireplaceModel : MultiToolInteractModel
{
    /// <summary>
    /// The only model here that also fills in states: each name is paired with the state it leads
    /// to. The lighter and the candle share FIRE, while the glove has ON_FIRE, a state of its own.
    /// </summary>
    protected override void OnFieldsSet()
    {
        ObjectType = WorldObjectType.FIREPLACE;
        AddObjectState("pfPipe", ObjectState.CONNECTED);
        AddObjectState("pfLighter", ObjectState.FIRE);
        AddObjectState("pfCandle", ObjectState.FIRE);
        AddObjectState("pfGlove", ObjectState.ON_FIRE);
    }
}

public sealed class CandleModel : ToolInteractModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.CANDLE;
}

public sealed class MirrorModel : ToolInteractModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.MIRROR;
}

public sealed class ShelfModel : TriggerStateModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.SHELF;
}
