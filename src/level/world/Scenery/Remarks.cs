namespace Noxel.Location;

/// <summary>A part of the scenery that only looks usable. It has neither name nor button, but the player reads a line if he tries to use it.</summary>
public sealed class Remark : SceneComponent
{
    /// <summary>The key of the line, without "#".</summary>
    public string Text { get; private set; } = "";

    /// <summary>The size of the box in metres.</summary>
    public Vector3 Size { get; private set; }

    /// <summary>The distance at which a ray from this point enters the box. Infinite if the ray misses the box.</summary>
    public float Meet(Vector3 from, Vector3 way)
    {
        (from, way) = (Transform.ToLocal(from), Transform.ToLocal(from + way) - Transform.ToLocal(from));
        var (a, b) = ((-Size / 2 - from) / way, (Size / 2 - from) / way);
        var (near, far) = (Vector3.Min(a, b), Vector3.Max(a, b));
        var enter = MathF.Max(0, MathF.Max(near.X, MathF.Max(near.Y, near.Z)));
        return enter <= MathF.Min(far.X, MathF.Min(far.Y, far.Z)) ? enter : float.PositiveInfinity;
    }
}

/// <summary>All remarks of a house.</summary>
public sealed class Remarks : SceneComponent
{
    /// <summary>In metres. Enough for things on the floor one step ahead of the player.</summary>
    private const float Reach = 2.2f;

    private readonly RayHit[] _wall = new RayHit[1];

    /// <summary>The line about what the player looks at. Null if there is none.</summary>
    public string? Find(Transform eyes)
    {
        var (found, nearest) = ((Remark?)null, Reach);
        foreach (var remark in Object.AllInChildren<Remark>())
            if (remark.Meet(eyes.Position, eyes.Forward) is var distance && distance < nearest) (found, nearest) = (remark, distance);
        return Physics.Ray(eyes.Position, eyes.Forward, nearest, _wall, 1 << (int)WorldLayers.GEOMETRY) > 0 ? null : found?.Text;
    }
}
