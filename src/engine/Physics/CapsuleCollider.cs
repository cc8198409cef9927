/*
 * Builds a capsule with the scale worked in, widened by the larger of the x and z scales so that
 * it stays round.
 */
using Jitter2.Collision.Shapes;

namespace Engine;

/// <summary>An upright capsule; its height includes both round ends.</summary>
public class CapsuleCollider : Collider
{
    public float Radius { get; set => Change(ref field, value); } = 0.5f;
    public float Height { get; set => Change(ref field, value); } = 2;
    public Vector3 Center { get; set => Change(ref field, value); }

    public override Bounds LocalBounds =>
        Engine.Bounds.Around(Center, new Vector3(Radius * 2, MathF.Max(Height, Radius * 2), Radius * 2));

    internal override RigidBodyShape[] BuildShapes(Vector3 scale)
    {
        var radius = Thick(Radius * MathF.Max(scale.X, scale.Z));
        // The library wants the length between the round ends: height 2 and radius 0.5 give 1. Too
        // low a height gives 0, a ball.
        var straight = MathF.Max(0, Height * scale.Y - 2 * radius);
        return [Shift(new CapsuleShape(radius, straight), Center * scale)];
    }
}
