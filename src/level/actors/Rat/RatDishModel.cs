namespace Noxel.Location.Model;

/// <summary>Filled, it draws the rat away.</summary>
public sealed class RatDishModel : StateInteractObjectModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.RAT_DISH;
}
