namespace Noxel.Location.Model;

/// <summary>A pile of buttons, the game's coins.</summary>
public sealed class ButtonModel : StateModel
{
    public int Count { get; private set; }

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.BUTTONS;
}
