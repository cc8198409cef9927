using Jitter2.Collision.Shapes;

namespace Engine;

public class SphereCollider : Collider
{
    private float _radius = 0.5f;
    private Vector3 _center;

    public float Radius
    {
        get => _radius;
        set
        {
            _radius = value;
            Reshape();
        }
    }

    public Vector3 Center
    {
        get => _center;
        set
        {
            _center = value;
            Reshape();
        }
    }

    public override Bounds LocalBounds => Engine.Bounds.Around(_center, new Vector3(_radius * 2));

    internal override RigidBodyShape[] BuildShapes(Vector3 scale) =>
        [Shift(new SphereShape(Thick(_radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)))), _center * scale)];
}
