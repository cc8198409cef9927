/*
 * Builds a box for the physics library with the scale already worked into size and centre, because
 * the body that carries it takes only position and rotation.
 */
using Jitter2.Collision.Shapes;

namespace Engine;

public class BoxCollider : Collider
{
    public Vector3 Size { get; set => Change(ref field, value); } = Vector3.One;
    public Vector3 Center { get; set => Change(ref field, value); }

    public override Bounds LocalBounds => Engine.Bounds.Around(Center, Size);

    internal override RigidBodyShape[] BuildShapes(Vector3 scale)
    {
        var size = Size * scale;
        return [Shift(new BoxShape(Thick(size.X), Thick(size.Y), Thick(size.Z)), Center * scale)];
    }
}
