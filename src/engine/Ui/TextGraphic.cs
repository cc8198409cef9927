using System.Drawing;

namespace Engine;

/// <summary>Shows a text. There is no markup.</summary>
public abstract class TextGraphic : Graphic
{
    private static readonly Rgba _shadowColor = new(0, 0, 0, 0.6f);
    private static readonly Vector2[] _allAround = [new(-1, 0), new(1, 0), new(0, -1), new(0, 1), new(-0.7f, -0.7f), new(0.7f, -0.7f), new(-0.7f, 0.7f), new(0.7f, 0.7f)];

    private readonly TextLayout _layout = new();
    private string _text = "";
    private Font? _font;
    private float _size = 24;
    private TextAnchor _align = TextAnchor.MiddleLeft;
    private bool _wrap = true;
    private Overflow _overflow;
    private float _outline;
    private Rgba _outlineColor = Rgba.Black;
    private Vector2 _shadow;
    private Vector2 _laidOutSize;
    private bool _stale = true;
    private int _glyphGeneration;

    public string Text
    {
        get => _text;
        set => ChangeLayout(ref _text, value ?? "");
    }

    public Font Font
    {
        get => _font ?? Font.Regular;
        set => ChangeLayout(ref _font, value);
    }

    /// <summary>Height of the font in units of the canvas.</summary>
    public float Size
    {
        get => _size;
        set => ChangeLayout(ref _size, value);
    }

    public bool Wrap
    {
        get => _wrap;
        set => ChangeLayout(ref _wrap, value);
    }

    public Overflow Overflow
    {
        get => _overflow;
        set => ChangeLayout(ref _overflow, value);
    }

    public TextAnchor Align
    {
        get => _align;
        set => Change(ref _align, value);
    }

    /// <summary>Width of the rim around the letters, in units.</summary>
    public float Outline
    {
        get => _outline;
        set => Change(ref _outline, value);
    }

    public Rgba OutlineColor
    {
        get => _outlineColor;
        set => Change(ref _outlineColor, value);
    }

    /// <summary>Where the shadow falls, in units; zero draws none.</summary>
    public Vector2 Shadow
    {
        get => _shadow;
        set => Change(ref _shadow, value);
    }

    internal override bool OnWholePixels => true;
    private protected override bool Outdated => _glyphGeneration != GlyphAtlas.Generation;

    /// <summary>The text as it was last laid out, cut to its rectangle.</summary>
    internal TextLayout Layout => _layout;

    /// <summary>Lays out a text as this label would, without cutting or showing it.</summary>
    public TextLayout Measure(string text)
    {
        var layout = new TextLayout();
        layout.Fill(text, Font, _size, WrapWidth);
        return layout;
    }

    /// <summary>Called on each change of text, size or font, and when the label is enabled.</summary>
    protected virtual void SetLayoutDirty()
    {
        _stale = true;
        Redraw();
        LayoutQueue.SizeChanged(Rectangle);
    }

    /// <summary>Lays out the text; called once per frame after a change.</summary>
    protected virtual void GenerateTextMesh()
    {
        if (Rectangle is not { } rectangle) return;
        _layout.Fill(_text, Font, _size, WrapWidth);
        _layout.Cut(rectangle.Size.X, rectangle.Size.Y, _overflow);
    }

    internal void LayOutIfChanged()
    {
        var size = Rectangle?.Size ?? Vector2.Zero;
        if (!_stale && size == _laidOutSize) return;
        _stale = false;
        _laidOutSize = size;
        Guard.Call(static text => text.GenerateTextMesh(), this);
        Redraw();
    }

    internal override float? Preferred(int axis)
    {
        if (_text.Length == 0) return axis == 0 ? 0 : Font.LineHeight * _size;
        _scratch.Fill(_text, Font, _size, axis == 0 ? float.PositiveInfinity : WrapWidth);
        // Slightly more than the text needs, so that rounding never wraps the last word.
        return axis == 0 ? _scratch.Width + 0.05f : _scratch.Height;
    }

    internal override void OnRunning(bool running)
    {
        base.OnRunning(running);
        if (running)
        {
            LayoutQueue.Texts.Add(this);
            Guard.Call(static text => text.SetLayoutDirty(), this);
        }
        else
        {
            LayoutQueue.Texts.Remove(this);
        }
    }

    protected override void FillMesh(UiMesh mesh, float pixelsPerUnit)
    {
        _glyphGeneration = GlyphAtlas.Generation;
        if (Rectangle is not { } rectangle || _layout.Lines.Count == 0) return;
        var rect = rectangle.Rect;
        var color = DrawnColor;
        var opacity = color.A;
        if (_shadow != Vector2.Zero) Draw(_shadow, _shadowColor);
        if (_outline > 0)
        {
            foreach (var way in _allAround) Draw(way * _outline, _outlineColor);
        }
        DrawText(mesh, rect, Vector2.Zero, color, pixelsPerUnit);

        void Draw(Vector2 offset, Rgba tint) => DrawText(mesh, rect, offset, tint.WithAlpha(tint.A * opacity), pixelsPerUnit);
    }

    private static readonly TextLayout _scratch = new();

    // A label that has no width yet doesn't wrap.
    private float WrapWidth => _wrap && Rectangle is { Size.X: > 0 } rectangle ? rectangle.Size.X : float.PositiveInfinity;

    private void DrawText(UiMesh mesh, RectangleF rect, Vector2 offset, Rgba color, float pixelsPerUnit)
    {
        var font = Font;
        var glyphSize = Math.Max(GlyphAtlas.Quarters, (int)MathF.Round(_size * pixelsPerUnit * GlyphAtlas.Quarters));
        var pixel = 1 / pixelsPerUnit;
        var top = rect.Bottom - (rect.Height - _layout.Height) * _align.FromTop();
        var characters = _layout.CharacterSpan;
        foreach (var line in _layout.LineSpan)
        {
            var left = rect.Left + (rect.Width - line.Width) * _align.X() + offset.X;
            var baseline = MathF.Round((top + line.Baseline + offset.Y) / pixel);
            for (var i = line.Start; i < line.Start + line.Count; i++)
            {
                var pen = (left + characters[i].X) / pixel;
                var phase = (int)MathF.Floor((pen - MathF.Floor(pen)) * GlyphAtlas.Quarters);
                var glyph = GlyphAtlas.Get(font, characters[i].Value, glyphSize, phase);
                if (glyph.Page == null) continue;
                var corner = new Vector2(MathF.Floor(pen), baseline) + glyph.Corner;
                mesh.Quad(glyph.Page, new RectangleF(corner.X * pixel, corner.Y * pixel, glyph.Size.X * pixel, glyph.Size.Y * pixel), glyph.UvMin, glyph.UvMax, color);
            }
        }
    }

    private void ChangeLayout<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        // While a template is read or copied, there is nothing to lay out. That is done when the label is enabled.
        if (Object is { Outside: false }) SetLayoutDirty();
        else _stale = true;
    }
}
