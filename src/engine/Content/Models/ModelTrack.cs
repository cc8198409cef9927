namespace Engine;

/// <summary>How one node moves during a clip. An empty list leaves that part of the pose unchanged.</summary>
public sealed class ModelTrack
{
    /// <summary>The names on the way from the model's root (without it) to the node, with "/" between them.</summary>
    public required string Path { get; init; }
    public required string Node { get; init; }
    public Keys<Vector3> Positions { get; init; }
    public Keys<Quaternion> Rotations { get; init; }
    public Keys<Vector3> Scales { get; init; }

    public bool TryPosition(float time, out Vector3 position) => TryVector(Positions, time, out position);

    public bool TryScale(float time, out Vector3 scale) => TryVector(Scales, time, out scale);

    public bool TryRotation(float time, out Quaternion rotation)
    {
        rotation = Quaternion.Identity;
        if (Rotations.Empty) return false;
        var (a, b, share) = Rotations.Around(time);
        rotation = a == b ? Rotations.Values[a] : Quaternion.Slerp(Rotations.Values[a], Rotations.Values[b], share);
        return true;
    }

    private static bool TryVector(Keys<Vector3> keys, float time, out Vector3 value)
    {
        value = default;
        if (keys.Empty) return false;
        var (a, b, share) = keys.Around(time);
        value = Vector3.Lerp(keys.Values[a], keys.Values[b], share);
        return true;
    }

    /// <summary>Values, and the times in seconds at which they apply.</summary>
    public readonly record struct Keys<T>(float[] Times, T[] Values, bool Stepped = false)
    {
        public bool Empty => Times is not { Length: > 0 };

        /// <summary>The indices of the keys before and after a time, and how far the time is from the first to the second, from 0 to 1.</summary>
        public (int Before, int After, float Share) Around(float time)
        {
            var at = Array.BinarySearch(Times, time);
            if (at >= 0) return (at, at, 0);
            var after = ~at;
            if (after == 0) return (0, 0, 0);
            if (after == Times.Length) return (after - 1, after - 1, 0);
            return (after - 1, after, Stepped ? 0 : (time - Times[after - 1]) / (Times[after] - Times[after - 1]));
        }
    }
}
