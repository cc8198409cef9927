namespace ZelkUI.Element.Images;

/// <summary>Shows a sprite by its name. Until it is there, and after a failed load, the template's own one shows.</summary>
public sealed class IconElement : SceneComponent, IResourceDataSourceProvider
{
    private Image _image = null!;
    private Rgba _imageColor;
    private bool _colorSet;
    private bool _loaded;
    private string? _iconName;

    public IResourceDataSource DataSource { get; set; } = null!;

    public string? Icon
    {
        set
        {
            _iconName = value;
            if (string.IsNullOrEmpty(value)) _image.OverrideSprite = null;
            else DataSource.LoadData<Sprite>(value, sprite => OnLoad(value, sprite));
        }
    }

    /// <summary>Waits for the first icon.</summary>
    public Rgba ImageColor
    {
        set
        {
            (_imageColor, _colorSet) = (value, true);
            if (_loaded) _image.Color = value;
        }
    }

    private void OnLoad(string name, Sprite? sprite)
    {
        if (this.IsDestroyed() || _iconName != name) return;
        _loaded = true;
        _image.OverrideSprite = sprite;
        if (_colorSet) _image.Color = _imageColor;
    }
}
