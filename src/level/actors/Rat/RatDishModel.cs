namespace Noxel.Location.Model;

/// <summary>The rat's dish. Once filled, it draws the rat away.</summary>
public sealed class RatDishModel : StateInteractObjectModel
{
    protected override void OnFieldsSet() => ObjectType = WorldObjectType.RAT_DISH;
}
