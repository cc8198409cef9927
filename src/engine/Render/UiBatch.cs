using System.Drawing;

namespace Engine;

/// <summary>Triangles of the interface that share a picture and a clip rectangle. Keep and refill it: new ones each frame make garbage.</summary>
public sealed class UiBatch
{
    /// <summary>Null for plain colour.</summary>
    public Texture? Texture { get; set; }
    public Material? Material { get; set; }

    /// <summary>Three for each triangle, in any order, in window pixels with the origin at the bottom left.</summary>
    public List<UiVertex> Vertices { get; } = [];

    /// <summary>Nothing outside of it is drawn; in window pixels with the origin at the bottom left.</summary>
    public RectangleF? Clip { get; set; }

    /// <summary>For texts on objects: takes the positions of <see cref="Vertices"/>, with z = 0, to their places in the scene.</summary>
    public Matrix4x4? World { get; set; }

    /// <summary>The layer of the object, for batches in the scene.</summary>
    public int Layer { get; set; }
}
