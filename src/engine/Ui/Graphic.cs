namespace Engine;

/// <summary>Base of everything that a canvas draws. It is drawn in its object's rectangle.</summary>
public abstract class Graphic : SceneComponent
{
    private Rgba _color = Rgba.White;
    private Rgba _tint = Rgba.White;
    private Material? _material;
    private float _rendererAlpha = 1;
    private UiMesh? _mesh;
    private Vector2 _meshSize;
    private float _meshScale;
    private int _meshVersion = -1;
    private Tween? _fade;

    public Rgba Color
    {
        get => _color;
        set => Change(ref _color, value);
    }

    /// <summary>
    /// Whether the graphic gets pointer events and keeps them from what is behind it, even while it is transparent. Switch it
    /// off for decoration.
    /// </summary>
    public bool TakesHits { get; set; } = true;

    /// <summary>Scales the area that reacts to the pointer, so that a control that shrinks under the pointer doesn't slip away from it.</summary>
    public float HitScale { get; set; } = 1;

    public virtual Material? Material
    {
        get => _material;
        set => Change(ref _material, value);
    }

    /// <summary>A second opacity. It is multiplied by that of the colour.</summary>
    public float RendererAlpha
    {
        get => _rendererAlpha;
        set => Change(ref _rendererAlpha, value);
    }

    public RectTransform? Rectangle => Object?.Transform as RectTransform;

    /// <summary>A factor on the colour, with which buttons and toggles react to the pointer.</summary>
    public Rgba Tint
    {
        get => _tint;
        set => Change(ref _tint, value);
    }

    /// <summary>Grows with each change of the look.</summary>
    internal int Version { get; private set; }

    /// <summary>Rounds the place of the graphic to whole pixels, so that pictures made pixel by pixel stay sharp.</summary>
    internal virtual bool OnWholePixels => false;

    /// <summary>True when the letters have moved in their texture since the mesh was made.</summary>
    private protected virtual bool Outdated => false;

    protected Rgba DrawnColor
    {
        get
        {
            var color = _color * _tint;
            return color.WithAlpha(color.A * _rendererAlpha);
        }
    }

    /// <summary>Fades <see cref="RendererAlpha"/>.</summary>
    public void CrossFade(float alpha, float seconds, bool real = false)
    {
        _fade?.Kill();
        _fade = null;
        if (seconds <= 0)
        {
            RendererAlpha = alpha;
            return;
        }
        _fade = Tween.Value(this, _rendererAlpha, alpha, seconds, a => RendererAlpha = a).Ease(Ease.Linear);
        if (real) _fade.Real();
    }

    /// <summary>To be called whenever the graphic looks different.</summary>
    protected void Redraw() => Version++;

    /// <summary>Adds the triangles of the graphic to the mesh. Positions are relative to the pivot.</summary>
    protected abstract void FillMesh(UiMesh mesh, float pixelsPerUnit);

    /// <summary>The size that suits the contents; null if any size will do.</summary>
    internal virtual float? Preferred(int axis) => null;

    internal UiMesh Mesh(float pixelsPerUnit)
    {
        var size = Rectangle?.Size ?? Vector2.Zero;
        if (_mesh != null && !Outdated && _meshVersion == Version && _meshSize == size && _meshScale == pixelsPerUnit) return _mesh;
        (_mesh ??= new UiMesh()).Clear();
        (_meshVersion, _meshSize, _meshScale) = (Version, size, pixelsPerUnit);
        if (DrawnColor.A > 0) FillMesh(_mesh, pixelsPerUnit);
        return _mesh;
    }

    internal override void OnRunning(bool running)
    {
        CanvasTree.Touch();
        LayoutQueue.SizeChanged(Rectangle);
    }

    protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Redraw();
    }
}
