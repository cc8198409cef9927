using System.Drawing;

namespace Engine;

/// <summary>Shows a sprite, or a plain colour if it has none. Sliced sprites keep the size of their borders (nine-slice).</summary>
public class Image : Graphic
{
    private Sprite? _sprite, _overrideSprite;
    private Vector4 _border;
    private ImageKind _kind;
    private FillWay _fill;
    private float _fillAmount = 1;
    private bool _keepAspect;

    public Sprite? Sprite
    {
        get => _sprite;
        set
        {
            Change(ref _sprite, value);
            LayoutQueue.SizeChanged(Rectangle);
        }
    }

    /// <summary>Shown in place of <see cref="Sprite"/> while it is set.</summary>
    public Sprite? OverrideSprite
    {
        get => _overrideSprite;
        set
        {
            Change(ref _overrideSprite, value);
            LayoutQueue.SizeChanged(Rectangle);
        }
    }

    /// <summary>Left, bottom, right and top borders of sliced images, in units. If all are zero, those of the sprite count.</summary>
    public Vector4 Border
    {
        get => _border;
        set => Change(ref _border, value);
    }

    public ImageKind Kind
    {
        get => _kind;
        set => Change(ref _kind, value);
    }

    public FillWay Fill
    {
        get => _fill;
        set => Change(ref _fill, value);
    }

    /// <summary>From 0 to 1.</summary>
    public float FillAmount
    {
        get => _fillAmount;
        set => Change(ref _fillAmount, Math.Clamp(value, 0, 1));
    }

    /// <summary>Keeps the sprite's proportions inside the rectangle.</summary>
    public bool KeepAspect
    {
        get => _keepAspect;
        set => Change(ref _keepAspect, value);
    }

    private Sprite? Shown => _overrideSprite ?? _sprite;

    internal override float? Preferred(int axis) => Shown is { } sprite ? axis == 0 ? sprite.Width : sprite.Height : null;

    protected override void FillMesh(UiMesh mesh, float pixelsPerUnit)
    {
        if (Rectangle is not { } rectangle) return;
        var place = Place(rectangle.Rect);
        var sprite = Shown;
        if (_kind == ImageKind.Sliced && sprite != null) FillSliced(mesh, sprite, place);
        else if (_kind != ImageKind.Filled || _fillAmount >= 1) Part(mesh, sprite, place, Vector2.Zero, Vector2.One);
        else if (_fill < FillWay.Clockwise) FillBar(mesh, sprite, place);
        else FillRound(mesh, sprite, place);
    }

    private RectangleF Place(RectangleF rect)
    {
        if (!_keepAspect || Shown is not { Width: > 0, Height: > 0 } sprite || rect.Width <= 0 || rect.Height <= 0) return rect;
        var scale = Math.Min(rect.Width / sprite.Width, rect.Height / sprite.Height);
        var (width, height) = (sprite.Width * scale, sprite.Height * scale);
        return new RectangleF(rect.X + (rect.Width - width) / 2, rect.Y + (rect.Height - height) / 2, width, height);
    }

    /// <summary>Draws a part of the sprite at the place that it has in the whole image. The corners of the part go from 0 to 1.</summary>
    private void Part(UiMesh mesh, Sprite? sprite, RectangleF whole, Vector2 min, Vector2 max)
    {
        var place = new RectangleF(whole.X + min.X * whole.Width, whole.Y + min.Y * whole.Height, (max.X - min.X) * whole.Width, (max.Y - min.Y) * whole.Height);
        mesh.Quad(sprite?.Texture, place, Uv(sprite, min), Uv(sprite, max), DrawnColor);
    }

    private static Vector2 Uv(Sprite? sprite, Vector2 at) => sprite == null ? Vector2.Zero : sprite.UvMin + (sprite.UvMax - sprite.UvMin) * at;

    private void FillBar(UiMesh mesh, Sprite? sprite, RectangleF place)
    {
        var rest = 1 - _fillAmount;
        var (min, max) = _fill switch
        {
            FillWay.Left => (Vector2.Zero, new Vector2(_fillAmount, 1)),
            FillWay.Right => (new Vector2(rest, 0), Vector2.One),
            FillWay.Bottom => (Vector2.Zero, new Vector2(1, _fillAmount)),
            _ => (new Vector2(0, rest), Vector2.One),
        };
        Part(mesh, sprite, place, min, max);
    }

    /// <summary>Draws a sector around the middle that starts at the top.</summary>
    private void FillRound(UiMesh mesh, Sprite? sprite, RectangleF place)
    {
        const int Steps = 8;
        var color = DrawnColor;
        for (var i = 0; i < Steps; i++)
        {
            var (from, to) = ((float)i / Steps, Math.Min(_fillAmount, (i + 1f) / Steps));
            if (from >= to) break;
            mesh.Triangle(sprite?.Texture, Corner(new Vector2(0.5f)), Corner(Rim(from)), Corner(Rim(to)));
        }

        UiVertex Corner(Vector2 at) => new(new Vector2(place.X + at.X * place.Width, place.Y + at.Y * place.Height), Uv(sprite, at), color);
    }

    // Where the hand of a clock meets the border of the image after this share of a whole turn.
    private Vector2 Rim(float share)
    {
        var (x, y) = MathF.SinCos(share * MathF.Tau * (_fill == FillWay.Clockwise ? 1 : -1));
        return new Vector2(0.5f) + new Vector2(x, y) * (0.5f / MathF.Max(MathF.Abs(x), MathF.Abs(y)));
    }

    private void FillSliced(UiMesh mesh, Sprite sprite, RectangleF place)
    {
        var border = _border == Vector4.Zero ? sprite.Border : _border;
        var inSprite = sprite.Border == Vector4.Zero ? border : sprite.Border;
        // Borders that don't fit shrink together, so that corners keep their shape.
        var shrink = MathF.Min(1, MathF.Min(place.Width / MathF.Max(1e-3f, border.X + border.Z), place.Height / MathF.Max(1e-3f, border.Y + border.W)));
        border *= shrink;
        Span<float> x = [place.Left, place.Left + border.X, place.Right - border.Z, place.Right];
        Span<float> y = [place.Top, place.Top + border.Y, place.Bottom - border.W, place.Bottom];
        Span<float> u = [0, inSprite.X / sprite.Width, 1 - inSprite.Z / sprite.Width, 1];
        Span<float> v = [0, inSprite.Y / sprite.Height, 1 - inSprite.W / sprite.Height, 1];
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                var part = RectangleF.FromLTRB(x[column], y[row], x[column + 1], y[row + 1]);
                mesh.Quad(sprite.Texture, part, Uv(sprite, new Vector2(u[column], v[row])), Uv(sprite, new Vector2(u[column + 1], v[row + 1])), DrawnColor);
            }
        }
    }
}
