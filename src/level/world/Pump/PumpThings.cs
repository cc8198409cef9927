/*
 * Describes the pump and the things around it: Rows gives each WorldObjectType its controller, and
 * the model classes set the matching ObjectType in OnFieldsSet. Only the pump has parts with
 * states of their own.
 */
namespace Noxel.Location.Model;

/// <summary>The pump in the cellar, and all things that have to be ready before it runs.</summary>
internal static class PumpThings
{
    public static readonly ControllerData[] Rows =
    [
        ControllerData.State<MultiToolInteractController>(WorldObjectType.PUMP),
        ControllerData.State<StateInteractObjectController>(WorldObjectType.VALVE),
        ControllerData.State<StateInteractObjectController>(WorldObjectType.WATER),
        ControllerData.State<StateInteractObjectController>(WorldObjectType.FUSE_BOX),
        ControllerData.State<StateInteractObjectController>(WorldObjectType.SWITCH),
        ControllerData.State<SelectableStateObjectController>(WorldObjectType.LEVER),
    ];
}

/// <summary>
/// Elastic also looks for this class among its parents, and takes its full size when it finds one.
/// </summary>
public sealed class PumpModel : MultiToolInteractModel
{
    protected override void OnFieldsSet()
    {
        ObjectType = WorldObjectType.PUMP;
        // Each part name goes with a state: the belt with BELT_INSTALLED, the tape with
        // WIRE_FIXED.
        AddObjectState("pfBelt", ObjectState.BELT_INSTALLED);
        AddObjectState("pfElectricTape", ObjectState.WIRE_FIXED);
        AddObjectState("pfSwitch", ObjectState.ANY);
    }
}

public sealed class ValveModel : StateInteractObjectModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.VALVE;
}

public sealed class WaterModel : StateInteractObjectModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.WATER;
}

public sealed class FuseBoxModel : StateInteractObjectModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.FUSE_BOX;
}

public sealed class SwitchModel : StateInteractObjectModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.SWITCH;
}

/// <summary>
/// Derives from StateModel directly, unlike the other models here, and its row has the selectable
/// controller to go with that.
/// </summary>
public sealed class LeverModel : StateModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.LEVER;
}
