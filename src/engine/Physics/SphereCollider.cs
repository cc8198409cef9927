/*
 * Turns a radius and a centre into local bounds and one physics sphere.
 */
using Jitter2.Collision.Shapes;

namespace Engine;

public class SphereCollider : Collider
{
    public float Radius { get; set => Change(ref field, value); } = 0.5f;
    public Vector3 Center { get; set => Change(ref field, value); }

    public override Bounds LocalBounds => Engine.Bounds.Around(Center, new Vector3(Radius * 2));

    /// <summary>
    /// A sphere stays round, so the largest scale sets its radius: 0.5 at (1, 2, 3) passes 1.5 to
    /// Thick.
    /// </summary>
    internal override RigidBodyShape[] BuildShapes(Vector3 scale) =>
        [Shift(new SphereShape(Thick(Radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)))), Center * scale)];
}
