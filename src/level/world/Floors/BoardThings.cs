/*
 * Ties each kind of board to its controller and its model. The two sides meet in WorldObjectType:
 * a model sets in OnFieldsSet the type that a row of the table names, so both have to change
 * together.
 */
namespace Noxel.Location.Model;

/// <summary>Boards that can be pushed aside, pulled off, or laid over a hole in the floor.</summary>
internal static class BoardThings
{
    /// <summary>
    /// The rows with DefaultToolInteractController belong to the models derived from
    /// ToolInteractModel.
    /// </summary>
    public static readonly ControllerData[] Rows =
    [
        ControllerData.State<SelectableStateObjectController>(WorldObjectType.MOVING_BOARD),
        ControllerData.State<DefaultToolInteractController>(WorldObjectType.BOARD),
        ControllerData.State<DefaultToolInteractController>(WorldObjectType.FLOOR_REPAIRING_BOARD),
    ];
}

public sealed class MovingBoardModel : StateModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.MOVING_BOARD;
}

public sealed class BoardModel : ToolInteractModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.BOARD;
}

public sealed class FloorRepairingBoardModel : ToolInteractModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.FLOOR_REPAIRING_BOARD;
}
