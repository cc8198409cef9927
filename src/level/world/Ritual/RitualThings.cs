/*
 * Ties each ritual object type to a controller and gives each model its type. Rows pairs a
 * WorldObjectType with a controller class, and the model for that type sets the same value in
 * OnFieldsSet, so both sides must change together. The base class of a model matches its
 * controller, for example StateInteractObjectModel with StateInteractObjectController.
 */
namespace Noxel.Location.Model;

/// <summary>The coffin, the dark book and its ritual.</summary>
internal static class RitualThings
{
    public static readonly ControllerData[] Rows =
    [
        ControllerData.State<StateInteractObjectController>(WorldObjectType.RITUAL_DARK_BOOK),
        ControllerData.State<MultiToolInteractController>(WorldObjectType.DARK_BOOK),
        ControllerData.State<StateInteractObjectController>(WorldObjectType.RUNE),
        ControllerData.State<MultiToolInteractController>(WorldObjectType.COFFIN),
        ControllerData.State<DefaultToolInteractController>(WorldObjectType.PEDESTAL_COFFIN),
    ];
}

public sealed class RitualDarkBookModel : StateInteractObjectModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.RITUAL_DARK_BOOK;
}

/// <summary>The game doesn't use this class.</summary>
public sealed class DarkBookModel : MultiToolInteractModel
{
    protected override void OnFieldsSet()
    {
        // The states are stored with TryAdd, so the first state for an id stays and a repeated id
        // is silently ignored.
        ObjectType = WorldObjectType.DARK_BOOK;
        AddObjectState("pfChainBook", ObjectState.UNLOCK);
        AddObjectState("pfFlask", ObjectState.ON);
    }
}

public sealed class RuneModel : StateInteractObjectModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.RUNE;
}

public sealed class CoffinModel : MultiToolInteractModel
{
    protected override void OnFieldsSet()
    {
        ObjectType = WorldObjectType.COFFIN;
        AddObjectState("pfSkull", ObjectState.CLOSE);
    }
}

public sealed class PedestalCoffinModel : ToolInteractModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.PEDESTAL_COFFIN;
}
