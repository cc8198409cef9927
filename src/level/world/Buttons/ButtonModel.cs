namespace Noxel.Location.Model;

/// <summary>A pile of buttons, which are the money of this game.</summary>
public sealed class ButtonModel : StateModel
{
    public int Count { get; private set; }

    protected override void OnFieldsSet() => ObjectType = WorldObjectType.BUTTONS;
}
