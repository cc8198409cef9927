/*
 * Creates one item panel per descriptor of a category, with the panel class chosen by the item's
 * type, and shows a text instead when the category has no items.
 */
namespace Noxel.Shop.UI;

/// <summary>All items of one category of the shop.</summary>
[UIController("UI/Shop/Panel/pfShopCategoryPanel@embeded")]
public sealed class ShopCategoryPanel : SceneComponent
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<ShopCategoryPanel>();

    [Inject] private UIService _uiService = null!;
    [Inject] private L10nService _l10nService = null!;
    [UIObjectBinding("ItemScroll")] private SceneObject _itemScroll = null!;
    [UIComponentBinding("ErrorLabel")] private UILabel _errorLabel = null!;

    [UICreated]
    private void Init(ShopCategoryDescriptor category)
    {
        // A panel may finish loading after the dialog has closed, so a failure here is merely
        // traced.
        foreach (var item in category.ShopItemDescriptors)
            _uiService.Create(UiModel.Create(item.Type.GetShopPanel(), item).Container(_itemScroll))
                .Catch(error => _logger.Trace(LogRecord.Create("Dialog was closed, itemScroll was destroyed").Exception(error))).Done();
        // Counts descriptors, not visible panels: items hidden by their conditions still keep the
        // text empty.
        _errorLabel.Text = category.ShopItemDescriptors.Count > 0 ? "" : _l10nService.Message($"#dlgShop_{Name}ErrorLabel");
    }
}
