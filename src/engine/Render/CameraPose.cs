namespace Engine;

/// <summary>
/// Where a camera stands and what it sees. The scene is left-handed, the graphics card's view right-handed: only
/// <see cref="ViewMatrix"/> turns z around.
/// </summary>
internal readonly record struct CameraPose(Vector3 Position, Quaternion Rotation, float Fov, float Aspect, float Near, float Far)
{
    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    /// <summary>Distance from the middle of the picture to its right and upper edge, at a depth of one metre.</summary>
    public Vector2 Slope
    {
        get
        {
            var up = MathF.Tan(Fov * MathF.PI / 360);
            return new Vector2(up * Aspect, up);
        }
    }

    public Matrix4x4 ViewMatrix =>
        Matrix4x4.CreateTranslation(-Position) * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Rotation)) * Matrix4x4.CreateScale(1, 1, -1);

    public Matrix4x4 Projection
    {
        get
        {
            // The graphics card wants depths from -1 to 1; the matrix that System.Numerics makes gives 0 to 1.
            var up = 1 / MathF.Tan(Fov * MathF.PI / 360);
            return new Matrix4x4(
                up / Aspect, 0, 0, 0,
                0, up, 0, 0,
                0, 0, -(Far + Near) / (Far - Near), -1,
                0, 0, -2 * Far * Near / (Far - Near), 0);
        }
    }

    /// <summary>For the thing in the player's hand: it is always in front of the scene, so it can't disappear into a wall.</summary>
    public Matrix4x4 HandProjection
    {
        get
        {
            // The thing gets the nearest 2 % of all depths.
            const float Share = 0.02f;
            return (this with { Near = 0.05f, Far = 10 }).Projection * new Matrix4x4(1, 0, 0, 0, 0, 1, 0, 0, 0, 0, Share, 0, 0, 0, Share - 1, 1);
        }
    }

    public void Planes(Span<Plane> planes)
    {
        var slope = Slope;
        planes[0] = Through(Position, new Vector3(1, 0, slope.X));
        planes[1] = Through(Position, new Vector3(-1, 0, slope.X));
        planes[2] = Through(Position, new Vector3(0, 1, slope.Y));
        planes[3] = Through(Position, new Vector3(0, -1, slope.Y));
        planes[4] = Through(Position + Forward * Near, Vector3.UnitZ);
        planes[5] = Through(Position + Forward * Far, -Vector3.UnitZ);
    }

    public static bool Sees(ReadOnlySpan<Plane> planes, in Bounds bounds)
    {
        foreach (var plane in planes)
        {
            // The box is outside if even the corner that lies farthest along the normal is.
            var n = plane.Normal;
            var corner = new Vector3(n.X > 0 ? bounds.Max.X : bounds.Min.X, n.Y > 0 ? bounds.Max.Y : bounds.Min.Y, n.Z > 0 ? bounds.Max.Z : bounds.Min.Z);
            if (Vector3.Dot(n, corner) + plane.D < 0) return false;
        }
        return true;
    }

    /// <summary>The plane of the scene through a point.</summary>
    /// <param name="point">In the scene.</param>
    /// <param name="normal">In the camera's own space.</param>
    public Plane Through(Vector3 point, Vector3 normal)
    {
        normal = Vector3.Transform(Vector3.Normalize(normal), Rotation);
        return new Plane(normal, -Vector3.Dot(normal, point));
    }
}
