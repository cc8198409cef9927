using System.Drawing;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The triangles of one graphic, relative to its pivot. They are made again when the graphic changes.</summary>
public sealed class UiMesh
{
    private readonly List<UiVertex> _vertices = [];
    private readonly List<(Texture? Texture, int End)> _parts = [];

    internal ReadOnlySpan<UiVertex> Vertices => CollectionsMarshal.AsSpan(_vertices);

    /// <summary>Groups of vertices that share a texture.</summary>
    internal ReadOnlySpan<(Texture? Texture, int End)> Parts => CollectionsMarshal.AsSpan(_parts);

    public void Clear()
    {
        _vertices.Clear();
        _parts.Clear();
    }

    /// <summary>Adds a rectangle; <paramref name="uvMin"/> belongs to its lower left corner.</summary>
    public void Quad(Texture? texture, RectangleF place, Vector2 uvMin, Vector2 uvMax, Rgba color)
    {
        if (place.Width <= 0 || place.Height <= 0) return;
        Corner(new Vector2(place.Left, place.Top), uvMin);
        Corner(new Vector2(place.Left, place.Bottom), uvMin with { Y = uvMax.Y });
        Corner(new Vector2(place.Right, place.Bottom), uvMax);
        Corner(new Vector2(place.Left, place.Top), uvMin);
        Corner(new Vector2(place.Right, place.Bottom), uvMax);
        Corner(new Vector2(place.Right, place.Top), uvMin with { X = uvMax.X });
        EndPart(texture);

        void Corner(Vector2 position, Vector2 uv) => _vertices.Add(new UiVertex(position, uv, color));
    }

    public void Triangle(Texture? texture, UiVertex a, UiVertex b, UiVertex c)
    {
        _vertices.Add(a);
        _vertices.Add(b);
        _vertices.Add(c);
        EndPart(texture);
    }

    private void EndPart(Texture? texture)
    {
        if (_parts.Count > 0 && ReferenceEquals(_parts[^1].Texture, texture)) _parts[^1] = (texture, _vertices.Count);
        else _parts.Add((texture, _vertices.Count));
    }
}
