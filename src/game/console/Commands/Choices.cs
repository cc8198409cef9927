/*
 * Lists the values that fit a command's parameter, read anew from the shop's descriptor or the
 * loaded house at each call.
 */
namespace Noxel.Console;

public sealed class ShopItemAttribute(InventoryType type) : ChoicesAttribute
{
    public override IEnumerable<string> List() => AppContext.Resolve<ShopDescriptor>().GetShopItems.Where(item => item.Type == type).Select(item => item.Id);
}

/// <summary>
/// Without a loaded house the list is empty instead of failing.
/// </summary>
public sealed class ToolInHouseAttribute : ChoicesAttribute
{
    public override IEnumerable<string> List() =>
        Scenes.FindFirst<NoxelWorld>()?.GetObjectComponents<ToolModel>().Select(tool => tool.ToolId).Order() ?? Enumerable.Empty<string>();
}

/// <summary>
/// Offers the keys of the world's controllers, sorted.
/// </summary>
public sealed class ThingInHouseAttribute : ChoicesAttribute
{
    public override IEnumerable<string> List() => Scenes.FindFirst<NoxelWorld>()?.Controllers.Keys.Order() ?? Enumerable.Empty<string>();
}
