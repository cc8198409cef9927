using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// A mesh as the graphics card takes it. Indices there have 16 bits, so a big mesh lies in several pieces. Layouts can be
/// made on any thread.
/// </summary>
internal sealed class MeshLayout
{
    private const int MostVertices = ushort.MaxValue;

    /// <param name="cluster">How many triangles are culled or drawn together. Large clusters make culling quick, small ones drawing.</param>
    public MeshLayout(Mesh mesh, int cluster = int.MaxValue)
    {
        var places = new int[mesh.Vertices.Length];
        Array.Fill(places, -1);
        var vertices = new List<Vertex>();
        var indices = new List<ushort>();
        Parts = new Range[mesh.Parts.Count];
        for (var part = 0; part < Parts.Length; part++)
        {
            var before = Stretches.Count;
            foreach (var triangles in MeshClusters.Of(mesh, part, cluster)) Add(triangles);
            Parts[part] = before..Stretches.Count;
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
            if (indices.Count > begin) Stretches.Add(new Stretch(Pieces.Count, begin, indices.Count - begin, bounds));
        }

        void EndPiece()
        {
            Pieces.Add(new Piece([.. vertices], [.. indices]));
            Array.Fill(places, -1);
            vertices.Clear();
            indices.Clear();
        }
    }

    public List<Piece> Pieces { get; } = [];
    public List<Stretch> Stretches { get; } = [];

    /// <summary>The stretches of each part.</summary>
    public Range[] Parts { get; }

    public readonly record struct Piece(Vertex[] Vertices, ushort[] Indices);

    /// <summary>The indices of a cluster within one piece. Stretches follow each other without gaps, so neighbours can be drawn in one call.</summary>
    public readonly record struct Stretch(int Piece, int First, int Count, Bounds Bounds);

    [StructLayout(LayoutKind.Sequential)]
    public struct Vertex
    {
        public Vector3 Position, Normal;
        public Vector2 Uv, Uv2;
        public uint Tint, Bones;
        public Vector4 Weights;
    }

    private static Vertex Take(Mesh mesh, int i) => new()
    {
        Position = mesh.Vertices[i],
        Normal = i < mesh.Normals.Length ? mesh.Normals[i] : Vector3.UnitY,
        Uv = i < mesh.Uv.Length ? mesh.Uv[i] : default,
        Uv2 = i < mesh.Uv2.Length ? mesh.Uv2[i] : default,
        // The shader doubles the tint, so that it can also brighten: half of 255 changes nothing.
        Tint = i < mesh.Colors.Length ? Pack(mesh.Colors[i]) : 0xFF808080,
        Bones = i * 4 < mesh.Bones.Length ? BitConverter.ToUInt32(mesh.Bones, i * 4) : 0,
        Weights = i < mesh.BoneWeights.Length ? mesh.BoneWeights[i] : Vector4.UnitX,
    };

    private static uint Pack(Rgba c) => Byte(c.R) | Byte(c.G) << 8 | Byte(c.B) << 16 | Byte(c.A) << 24;

    private static uint Byte(float value) => (uint)(Math.Clamp(value, 0, 1) * 255 + 0.5f);
}
