using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>A mesh in the card's memory. Indices there have 16 bits, so a big mesh lies in several pieces.</summary>
internal sealed unsafe class GpuMesh : IDisposable
{
    private const int MostVertices = ushort.MaxValue;

    private readonly List<Piece> _pieces = [];
    private readonly List<Stretch> _stretches = [];
    private readonly Range[] _parts;

    private readonly record struct Piece(uint Array, uint Vertices, uint Indices);

    /// <summary>Corners that lie in one piece, each stretch behind the one before.</summary>
    private readonly record struct Stretch(int Piece, int First, int Count, Bounds Bounds);

    [StructLayout(LayoutKind.Sequential)]
    private struct Vertex
    {
        public Vector3 Position, Normal;
        public Vector2 Uv, Uv2;
        public uint Tint, Bones;
        public Vector4 Weights;
    }

    /// <param name="cluster">Triangles that are culled or drawn together: many are quickly chosen, few quickly drawn.</param>
    public GpuMesh(Mesh mesh, int cluster = int.MaxValue)
    {
        var places = new int[mesh.Vertices.Length];
        Array.Fill(places, -1);
        var vertices = new List<Vertex>();
        var indices = new List<ushort>();
        _parts = new Range[mesh.Parts.Count];
        for (var part = 0; part < _parts.Length; part++)
        {
            var before = _stretches.Count;
            foreach (var triangles in MeshClusters.Of(mesh, part, cluster)) Add(triangles);
            _parts[part] = before.._stretches.Count;
        }
        if (indices.Count > 0) EndPiece();

        void Add(ReadOnlySpan<int> triangles)
        {
            var begin = indices.Count;
            var bounds = MeshClusters.BoundsOf(mesh, triangles);
            foreach (var first in triangles)
            {
                if (vertices.Count > MostVertices - 3)
                {
                    EndStretch(begin, bounds);
                    EndPiece();
                    begin = 0;
                }
                for (var corner = 0; corner < 3; corner++)
                {
                    var vertex = mesh.Indices[first + corner];
                    if (places[vertex] < 0)
                    {
                        places[vertex] = vertices.Count;
                        vertices.Add(Take(mesh, vertex));
                    }
                    indices.Add((ushort)places[vertex]);
                }
            }
            EndStretch(begin, bounds);
        }

        void EndStretch(int begin, in Bounds bounds)
        {
            if (indices.Count > begin) _stretches.Add(new Stretch(_pieces.Count, begin, indices.Count - begin, bounds));
        }

        void EndPiece()
        {
            _pieces.Add(Upload(CollectionsMarshal.AsSpan(vertices), CollectionsMarshal.AsSpan(indices)));
            Array.Fill(places, -1);
            vertices.Clear();
            indices.Clear();
        }
    }

    public int PartCount => _parts.Length;

    /// <summary>Draws what of a part lies within the sides, which are planes in the mesh's own space; answers the number of triangles.</summary>
    public int Draw(int part, ReadOnlySpan<Plane> sides = default) => Draw(_parts[part], sides);

    /// <summary>Draws all parts at once; answers the number of triangles.</summary>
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

    private static Vertex Take(Mesh mesh, int i) => new()
    {
        Position = mesh.Vertices[i],
        Normal = i < mesh.Normals.Length ? mesh.Normals[i] : Vector3.UnitY,
        Uv = i < mesh.Uv.Length ? mesh.Uv[i] : default,
        Uv2 = i < mesh.Uv2.Length ? mesh.Uv2[i] : default,
        Tint = i < mesh.Colors.Length ? Pack(mesh.Colors[i]) : 0xFF808080,
        Bones = i * 4 < mesh.Bones.Length ? BitConverter.ToUInt32(mesh.Bones, i * 4) : 0,
        Weights = i < mesh.BoneWeights.Length ? mesh.BoneWeights[i] : Vector4.UnitX,
    };

    private static uint Pack(Rgba c) => Byte(c.R) | Byte(c.G) << 8 | Byte(c.B) << 16 | Byte(c.A) << 24;

    private static uint Byte(float value) => (uint)(Math.Clamp(value, 0, 1) * 255 + 0.5f);

    private static Piece Upload(Span<Vertex> vertices, Span<ushort> indices)
    {
        var size = sizeof(Vertex);
        var array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        uint buffer, elements;
        fixed (Vertex* data = vertices) buffer = Rlgl.LoadVertexBuffer(data, vertices.Length * size, false);
        fixed (ushort* data = indices) elements = Rlgl.LoadVertexBufferElement(data, indices.Length * sizeof(ushort), false);
        // The places are those that the library's own meshes use.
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
