namespace Noxel.Shop.UI;

/// <summary>The parts of a button that names a price.</summary>
public sealed class PriceButton : SceneComponent
{
    private static readonly Rgba _dearColor = new(0.94f, 0.55f, 0.46f);

    private Sprite? _plate;
    private Rgba _priceColor, _iconColor;

    public enum CurrencyType
    {
        UNKNOWN = 0,
        BUTTONS = 1,
        CURRENCY = 2,
    }

    public Image Icon { get; private set; } = null!;
    public Sprite? ButtonsIcon { get; private set; }
    public UILabel Currency { get; private set; } = null!;

    /// <summary>The button's background when the player can't afford the price.</summary>
    public Sprite? DearPlate { get; private set; }

    public string PriceText { set => Price.Text = value; }

    public UILabel Price { get; private set; } = null!;

    public bool Interactable
    {
        get => Object.Get<Button>()!.Interactable;
        set => Object.Get<Button>()!.Interactable = value;
    }

    /// <summary>Colours the button when the player can't afford the price. A click then shows him how to get more buttons.</summary>
    public bool TooDear
    {
        set
        {
            var plate = Object.Get<Image>()!;
            if (_plate == null) (_plate, _priceColor, _iconColor) = (plate.Sprite, Price.Color, Icon.Color);
            plate.Sprite = value && DearPlate != null ? DearPlate : _plate;
            (Price.Color, Icon.Color) = value ? (_dearColor, _dearColor) : (_priceColor, _iconColor);
        }
    }

    public void SetCurrency(CurrencyType type, string? text = null) => SetCurrency(type == CurrencyType.BUTTONS ? ButtonsIcon : null, text);

    /// <summary>Shows the currency beside the price: as an icon or, if there is none, as a text.</summary>
    public void SetCurrency(Sprite? icon, string? text)
    {
        Icon.Sprite = icon;
        Icon.Object.Active = icon != null;
        Currency.Text = text ?? "";
        Currency.Object.Active = icon == null && !string.IsNullOrEmpty(text);
    }
}
