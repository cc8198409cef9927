using Jitter2.LinearMath;

namespace Engine;

/// <summary>Conversions to the vectors of the physics library.</summary>
internal static class Jitter
{
    public static JVector From(Vector3 v) => new(v.X, v.Y, v.Z);

    public static Vector3 To(JVector v) => new(v.X, v.Y, v.Z);

    public static JQuaternion From(Quaternion q) => new(q.X, q.Y, q.Z, q.W);

    public static Quaternion To(JQuaternion q) => new(q.X, q.Y, q.Z, q.W);
}
