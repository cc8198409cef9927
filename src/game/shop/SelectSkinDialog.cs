/*
 * A dialog that fills itself with the shop's skin category and, when the player confirms, hides
 * and calls the callback it was opened with.
 */
namespace Noxel.Shop.UI;

/// <summary>Lets the player choose the monster's look before his first game.</summary>
[UIController("UI/Skin/Dialog/pfSelectSkinDialog@embeded")]
public sealed class SelectSkinDialog : StandardDialog
{
    private const string ShopCategoryName = "skin";

    [Inject] private UIService _uiService = null!;
    [Inject] private ShopDescriptor _shopDescriptor = null!;
    [UIObjectBinding("ContentContainer")] private SceneObject _content = null!;
    private Action _closeCallback = null!;

    [UICreated]
    private void Init(Action closeCallback)
    {
        _closeCallback = closeCallback;
        var skins = _shopDescriptor.GetShopCategoryDescriptor(ShopCategoryName);
        // The panel puts this name into the key of its error text, which becomes
        // #dlgShop_SkinErrorLabel.
        _uiService.Create<ShopCategoryPanel>(UiModel.Create<ShopCategoryPanel>(skins).Container(_content).Name("Skin")).Done();
    }

    [UIOnClick("SelectButton")]
    private void OnSelectClick()
    {
        // Hides first, so the callback runs after the dialog has been told to close.
        Hide();
        _closeCallback();
    }
}
