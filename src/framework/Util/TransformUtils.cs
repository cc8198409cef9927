namespace ZelkCommons.Util;

/// <summary>Upright rotations that look from one thing towards another.</summary>
public static class TransformUtils
{
    public static Quaternion LookRotation(Vector3 source, Vector3 target) => Angles.Look(target - source);

    /// <summary>Unlike the overload for points, this looks from the target to the source.</summary>
    public static Quaternion LookRotation(Transform source, Transform target) => Angles.Look(source.Position - target.Position);

    public static Quaternion LookRotation(SceneObject source, SceneObject target) => LookRotation(target.Transform, source.Transform);
}
