namespace Engine;

/// <summary>Something that a canvas draws in its object's rectangle.</summary>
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

    /// <summary>Counts as "over the interface" under the pointer, also when it is transparent. Switch it off for decoration.</summary>
    public bool TakesHits { get; set; } = true;

    /// <summary>Enlarges from the pivot where it takes hits: what shrinks under the pointer must not slip away from it.</summary>
    public float HitScale { get; set; } = 1;

    public virtual Material? Material
    {
        get => _material;
        set => Change(ref _material, value);
    }

    /// <summary>A second opacity beside that of the colour.</summary>
    public float RendererAlpha
    {
        get => _rendererAlpha;
        set => Change(ref _rendererAlpha, value);
    }

    public RectTransform? Rectangle => Object?.Transform as RectTransform;

    /// <summary>What a button or a toggle adds to the colour to answer the pointer.</summary>
    public Rgba Tint
    {
        get => _tint;
        set => Change(ref _tint, value);
    }

    /// <summary>Grows with each change of the look.</summary>
    internal int Version { get; private set; }

    /// <summary>The place is rounded to whole pixels, so that what is drawn pixel by pixel stays sharp.</summary>
    internal virtual bool OnWholePixels => false;

    /// <summary>The mesh shows letters that have moved meanwhile.</summary>
    private protected virtual bool Outdated => false;

    protected Rgba DrawnColor
    {
        get
        {
            var color = _color * _tint;
            return color.WithAlpha(color.A * _rendererAlpha);
        }
    }

    /// <summary>Fades the second opacity.</summary>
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

    /// <summary>Says that the graphic looks different from now on.</summary>
    protected void Redraw() => Version++;

    /// <summary>Adds the triangles, seen from the pivot.</summary>
    protected abstract void FillMesh(UiMesh mesh, float pixelsPerUnit);

    /// <summary>The size that suits the contents; none leaves it to others.</summary>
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
