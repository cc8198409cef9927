/*
 * Creates the bottom panel of the location and puts the session inventory into it. The manager
 * asks the UI service for the panel and, when it is there, attaches it to the safe area and hands
 * its object to the HudPart, which keeps whether it is shown.
 */
using Engine;
using IoC.Attribute;
using Noxel.Session.UI;
using ZelkUI.Binding.Attributes;
using ZelkUI.Binding.Attributes.Method;
using ZelkUI.Core.Model;
using ZelkUI.Core.Service;
using ZelkUI.Screens.Service;

namespace Noxel.Location;

/// <summary>What the player carries.</summary>
[UIController("UI/Panel/Location/pfBottom@embeded")]
public sealed class BottomInteractionPanel : SceneComponent
{
    [Inject] private UIService _uiService = null!;
    [UIObjectBinding("Inventory")] private SceneObject _inventory = null!;

    /// <summary>
    /// Runs once the panel's UI is created, since the inventory panel needs the bound object as its
    /// container.
    /// </summary>
    [UICreated]
    private void Init() => _uiService.Create<SessionInventoryPanel>(UiModel.Create<SessionInventoryPanel>().Container(_inventory)).Done();
}

public sealed class BottomtMenuManager : SceneComponent
{
    private readonly HudPart _part = new();
    [Inject] private UIService _uiService = null!;
    [Inject] private ScreenStructureManager _screenStructureManager = null!;

    /// <summary>The panel is shown.</summary>
    public new bool Enabled
    {
        // Goes to the HudPart, which exists from the start, and not to the panel, which comes
        // later with the load.
        get => _part.Shown;
        set => _part.Shown = value;
    }

    public void LoadBottomPanel() => _uiService.Create<BottomInteractionPanel>(UiModel.Create<BottomInteractionPanel>()).Done(panel =>
    {
        _screenStructureManager.AttachToSafeArea(panel.Object, ScreenStructureManager.DEFAULT_DEPTH);
        _part.Object = panel.Object;
    });
}
