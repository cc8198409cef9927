namespace Engine;

/// <summary>A link between two places of a mesh, walked in both directions.</summary>
internal sealed class NavBridge(Vector3 start, Vector3 end, byte area)
{
    // A body that stands in a doorway is on its link: at most this far from the link's line, in metres.
    private const float Width = 0.5f;
    private const float Height = 1;

    public Vector3 Start { get; } = start;
    public Vector3 End { get; } = end;
    public byte Area { get; } = area;

    /// <summary>Whether paths may use the link.</summary>
    public bool Enabled { get; set; } = true;

    /// <summary>While false, paths still use the link, but walkers wait in front of it, as at a shut door.</summary>
    public bool Passable { get; set; } = true;

    /// <summary>The places where the link meets the mesh, or none.</summary>
    public NavSpot StartSpot { get; set; } = NavSpot.None;
    public NavSpot EndSpot { get; set; } = NavSpot.None;

    public bool Usable(int areas) => Enabled && StartSpot.Exists && EndSpot.Exists && (areas >> Area & 1) != 0;

    /// <summary>Whether a point is on the way over the link, and where.</summary>
    public bool Carries(Vector3 point, out Vector3 onLink)
    {
        var way = End - Start;
        var t = Math.Clamp(Vector3.Dot(point - Start, way) / MathF.Max(way.LengthSquared(), 1e-6f), 0, 1);
        onLink = Start + way * t;
        var off = point - onLink;
        return off.X * off.X + off.Z * off.Z <= Width * Width && MathF.Abs(off.Y) <= Height;
    }
}
