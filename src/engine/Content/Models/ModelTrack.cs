using System.Numerics;

namespace Engine;

/// <summary>The pose of one node over a clip's time. A list that is empty leaves that part of the pose alone.</summary>
public sealed class ModelTrack
{
    /// <summary>Names from below the model's root down to the node, with "/" between them.</summary>
    public required string Path { get; init; }
    public required string Node { get; init; }
    public Keys<Vector3> Positions { get; init; }
    public Keys<Quaternion> Rotations { get; init; }
    public Keys<Vector3> Scales { get; init; }

    /// <summary>Values with the seconds at which they hold.</summary>
    public readonly record struct Keys<T>(float[] Times, T[] Values, bool Stepped = false)
    {
        public bool Empty => Times is not { Length: > 0 };
    }
}
