/*
 * Loads a sprite by name through DataSource and sets it as the image's override; an empty name
 * removes the override. The width is fitted after a load and, if _scaleToFullScreen is set,
 * checked again in each update.
 */
namespace ZelkUI.Element.Images;

/// <summary>Shows the sprite of this name. It can be made as wide as the screen's safe area. The game doesn't use this class.</summary>
public sealed class ImageElement : SceneComponent, IResourceDataSourceProvider
{
    [Inject] private ScreenStructureManager _screenStructureManager = null!;
    private bool _scaleToFullScreen;
    private Image _image = null!;
    private string? _imageName;
    private Sprite? _previousSprite;

    public IResourceDataSource DataSource { get; set; } = null!;

    public string? Image
    {
        set
        {
            _imageName = value;
            if (string.IsNullOrEmpty(value)) _image.OverrideSprite = null;
            else DataSource.LoadData<Sprite>(value, sprite => OnLoad(value, sprite));
        }
    }

    protected override void OnCreated() => this.Inject();

    protected override void OnUpdate()
    {
        if (_scaleToFullScreen) UpdateScale();
    }

    private void OnLoad(string name, Sprite? sprite)
    {
        // A slow load may answer after the object is gone or another name was set, and must not
        // replace the newer sprite.
        if (this.IsDestroyed() || _imageName != name) return;
        _image.OverrideSprite = sprite;
        UpdateScale();
    }

    private void UpdateScale()
    {
        var sprite = _image.OverrideSprite;
        // While the layout is missing, _previousSprite stays as it was, so a later call tries
        // again.
        if (sprite == _previousSprite || _screenStructureManager?.ScreenLayout is not { } layout) return;
        _previousSprite = sprite;
        // A texture 500 wide in a safe area 1000 wide gives X = 2.
        if (sprite != null) Transform.LocalScale = Transform.LocalScale with { X = layout.SafeAreaScreenSize.X / sprite.Texture.Width };
    }
}
