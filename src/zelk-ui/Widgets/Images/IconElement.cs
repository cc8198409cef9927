namespace ZelkUI.Element.Images;

/// <summary>Shows the sprite of this name. Until it is loaded, and if it can't be loaded, the template's own sprite is shown.</summary>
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

    /// <summary>Takes effect when the first icon has been loaded.</summary>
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
