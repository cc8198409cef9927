using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>A mesh in the card's memory.</summary>
internal sealed unsafe class GpuMesh : IDisposable
{
    private readonly List<Piece> _pieces;
    private readonly List<MeshLayout.Stretch> _stretches;
    private readonly Range[] _parts;

    private readonly record struct Piece(uint Array, uint Vertices, uint Indices);

    public GpuMesh(MeshLayout layout)
    {
        (_stretches, _parts) = (layout.Stretches, layout.Parts);
        _pieces = layout.Pieces.ConvertAll(static piece => Upload(piece.Vertices, piece.Indices));
    }

    public int PartCount => _parts.Length;

    /// <summary>Draws a part of the mesh, or as much of it as lies within the given planes, and returns the number of triangles.</summary>
    /// <param name="sides">In the mesh's own space; their normals look inwards.</param>
    public int Draw(int part, ReadOnlySpan<Plane> sides = default) => Draw(_parts[part], sides);

    /// <summary>Draws all parts at once and returns the number of triangles.</summary>
    public int Draw(ReadOnlySpan<Plane> sides = default) => Draw(.., sides);

    private int Draw(Range range, ReadOnlySpan<Plane> sides)
    {
        var stretches = CollectionsMarshal.AsSpan(_stretches)[range];
        var corners = 0;
        for (var i = 0; i < stretches.Length;)
        {
            var (piece, first, count, bounds) = stretches[i++];
            if (!CameraPose.Sees(sides, bounds)) continue;
            for (; i < stretches.Length && stretches[i].Piece == piece && CameraPose.Sees(sides, stretches[i].Bounds); i++) count += stretches[i].Count;
            Rlgl.EnableVertexArray(_pieces[piece].Array);
            Rlgl.DrawVertexArrayElements(first, count, null);
            corners += count;
        }
        return corners / 3;
    }

    public void Dispose()
    {
        foreach (var piece in _pieces)
        {
            Rlgl.UnloadVertexArray(piece.Array);
            Rlgl.UnloadVertexBuffer(piece.Vertices);
            Rlgl.UnloadVertexBuffer(piece.Indices);
        }
    }

    private static Piece Upload(MeshLayout.Vertex[] vertices, ushort[] indices)
    {
        var size = sizeof(MeshLayout.Vertex);
        var array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        uint buffer, elements;
        fixed (MeshLayout.Vertex* data = vertices) buffer = Rlgl.LoadVertexBuffer(data, vertices.Length * size, false);
        fixed (ushort* data = indices) elements = Rlgl.LoadVertexBufferElement(data, indices.Length * sizeof(ushort), false);
        // The attributes have the numbers that the library's own meshes use.
        Attribute(0, 3, Rlgl.FLOAT, false, 0);
        Attribute(2, 3, Rlgl.FLOAT, false, 12);
        Attribute(1, 2, Rlgl.FLOAT, false, 24);
        Attribute(5, 2, Rlgl.FLOAT, false, 32);
        Attribute(3, 4, Rlgl.UNSIGNED_BYTE, true, 40);
        Attribute(7, 4, Rlgl.UNSIGNED_BYTE, false, 44);
        Attribute(8, 4, Rlgl.FLOAT, false, 48);
        Rlgl.DisableVertexArray();
        return new Piece(array, buffer, elements);

        void Attribute(uint place, int count, int type, bool share, int offset)
        {
            Rlgl.SetVertexAttribute(place, count, type, share, size, offset);
            Rlgl.EnableVertexAttribute(place);
        }
    }
}
