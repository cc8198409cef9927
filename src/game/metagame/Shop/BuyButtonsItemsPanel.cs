/*
 * Fills the scroll area of the buttons container with a BillingAdvertisingPanel as soon as its own
 * view has been created.
 */
using Engine;
using IoC.Attribute;
using ZelkUI.Binding.Attributes;
using ZelkUI.Binding.Attributes.Method;
using ZelkUI.Core.Model;
using ZelkUI.Core.Service;

namespace Noxel.Shop.UI;

/// <summary>The ways to more buttons.</summary>
[UIController("ButtonsContainer")]
public sealed class BuyButtonsItemsPanel : SceneComponent
{
    [Inject] private UIService _uiService = null!;
    [UIObjectBinding("ButtonsScroll")] private SceneObject _buttonsScroll = null!;

    /// <summary>
    /// Init doesn't wait for the panel, which may appear after it has returned.
    /// </summary>
    [UICreated]
    private void Init() => _uiService.Create<BillingAdvertisingPanel>(UiModel.Create<BillingAdvertisingPanel>().Container(_buttonsScroll)).Done();
}
