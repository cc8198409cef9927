/*
 * Lets code set a button's price, currency and icon, and passes its enabled state through to the
 * Button on the same object.
 */
using Engine;
using ZelkUI.Element.Text;

namespace Noxel.Shop.UI;

/// <summary>The parts of a button that names a price.</summary>
public sealed class PriceButton : SceneComponent
{
    public enum CurrencyType
    {
        UNKNOWN = 0,
        BUTTONS = 1,
        CURRENCY = 2,
    }

    public Image Icon { get; private set; } = null!;
    public Sprite? ButtonsIcon { get; private set; }
    public UILabel Currency { get; private set; } = null!;

    /// <summary>The label's text.</summary>
    public string PriceText { set => Price.Text = value; }

    public UILabel Price { get; private set; } = null!;

    /// <summary>
    /// Needs a Button on the same object; without one both accessors throw.
    /// </summary>
    public bool Interactable
    {
        get => Object.Get<Button>()!.Interactable;
        set => Object.Get<Button>()!.Interactable = value;
    }

    /// <summary>
    /// Only BUTTONS shows an icon, and only if ButtonsIcon is set. Without a text the currency
    /// label is hidden: CURRENCY with "USD" hides the icon and shows "USD".
    /// </summary>
    public void SetCurrency(CurrencyType type, string? text = null)
    {
        Icon.Sprite = type == CurrencyType.BUTTONS ? ButtonsIcon : null;
        Icon.Object.Active = Icon.Sprite != null;
        Currency.Text = text ?? "";
        Currency.Object.Active = !string.IsNullOrEmpty(text);
    }
}
