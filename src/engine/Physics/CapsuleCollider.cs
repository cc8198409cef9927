using Jitter2.Collision.Shapes;

namespace Engine;

/// <summary>An upright capsule; its height includes both round ends.</summary>
public class CapsuleCollider : Collider
{
    private float _radius = 0.5f;
    private float _height = 2;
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

    public float Height
    {
        get => _height;
        set
        {
            _height = value;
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

    public override Bounds LocalBounds =>
        Engine.Bounds.Around(_center, new Vector3(_radius * 2, MathF.Max(_height, _radius * 2), _radius * 2));

    internal override RigidBodyShape[] BuildShapes(Vector3 scale)
    {
        var radius = Thick(_radius * MathF.Max(scale.X, scale.Z));
        var straight = MathF.Max(0, _height * scale.Y - 2 * radius);
        return [Shift(new CapsuleShape(radius, straight), _center * scale)];
    }
}
