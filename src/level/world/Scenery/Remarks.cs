namespace Noxel.Location;

/// <summary>A part of the picture that looks as if one could use it. It has neither name nor prompt, but answers whoever tries.</summary>
public sealed class Remark : SceneComponent
{
    /// <summary>Key of a line.</summary>
    public string Text { get; private set; } = "";

    /// <summary>Metres.</summary>
    public Vector3 Size { get; private set; }

    /// <summary>How far the way goes before it enters the box; infinite when it passes by.</summary>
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
    /// <summary>From the eyes down to what lies a step ahead.</summary>
    private const float Reach = 2.2f;

    private readonly RayHit[] _wall = new RayHit[1];

    /// <summary>What is said about the thing in the middle of the picture.</summary>
    public string? Find(Transform eyes)
    {
        var (found, nearest) = ((Remark?)null, Reach);
        foreach (var remark in Object.AllInChildren<Remark>())
            if (remark.Meet(eyes.Position, eyes.Forward) is var distance && distance < nearest) (found, nearest) = (remark, distance);
        return Physics.Ray(eyes.Position, eyes.Forward, nearest, _wall, 1 << (int)WorldLayers.GEOMETRY) > 0 ? null : found?.Text;
    }
}
