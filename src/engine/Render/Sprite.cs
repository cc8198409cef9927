using System.Drawing;

namespace Engine;

/// <summary>A part of a picture for the interface.</summary>
public sealed class Sprite
{
    /// <summary>The part in pixels, its origin at the bottom left; the pivot from 0 to 1 inside it.</summary>
    public Sprite(Texture texture, RectangleF part, Vector2 pivot) => (Texture, Part, Pivot) = (texture, part, pivot);

    public Sprite(Texture texture) : this(texture, new RectangleF(0, 0, texture.Width, texture.Height), new Vector2(0.5f))
    {
    }

    public string Name { get; set; } = "";
    public Texture Texture { get; }
    public RectangleF Part { get; }
    public Vector2 Pivot { get; }

    /// <summary>In units of the canvas, like the height and the borders.</summary>
    public float Width => Part.Width / Density;
    public float Height => Part.Height / Density;

    /// <summary>Widths of the borders that sliced images keep: left, bottom, right, top.</summary>
    public Vector4 Border { get; set; }

    /// <summary>Pixels that make one unit.</summary>
    public float Density { get; set; } = 1;

    /// <summary>Texture coordinates of the lower left corner; v runs down from the picture's top.</summary>
    public Vector2 UvMin => new(Part.X / Texture.Width, 1 - Part.Y / Texture.Height);

    /// <summary>Texture coordinates of the upper right corner.</summary>
    public Vector2 UvMax => new((Part.X + Part.Width) / Texture.Width, 1 - (Part.Y + Part.Height) / Texture.Height);
}
