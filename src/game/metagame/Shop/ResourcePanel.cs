/*
 * Keeps the number on screen equal to the balance in MoneyService. The panel draws once when it is
 * created and again on each MoneyEvent.UPDATED, and ResourceSlot turns the number into the label's
 * text.
 */
using System.Globalization;
using Engine;
using IoC.Attribute;
using Noxel.Money;
using ZelkCommons.Event;
using ZelkUI.Binding.Attributes;
using ZelkUI.Binding.Attributes.Method;
using ZelkUI.Element.Text;

namespace Noxel.Shop.UI;

/// <summary>How many buttons the player has.</summary>
[UIController("ResourcePanel")]
public sealed class ResourcePanel : SceneComponent
{
    private readonly Listening _listening = new();
    [Inject] private MoneyService _moneyService = null!;
    [UIComponentBinding("Slot")] private ResourceSlot _slot = null!;

    /// <summary>
    /// Ends the subscription together with the panel, so that later money events don't redraw a
    /// destroyed one.
    /// </summary>
    protected override void OnDestroyed() => _listening.End();

    [UICreated]
    private void Init()
    {
        _listening.To<MoneyEvent>(_moneyService, MoneyEvent.UPDATED, _ => Redraw());
        Redraw();
    }

    private void Redraw() => _slot.Value = _moneyService.Money;
}

public sealed class ResourceSlot : SceneComponent
{
    public UILabel Label { get; private set; } = null!;

    public int Value { set => Label.Text = value.ToString(CultureInfo.InvariantCulture); }
}
