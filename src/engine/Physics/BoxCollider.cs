using Jitter2.Collision.Shapes;

namespace Engine;

public class BoxCollider : Collider
{
    private Vector3 _size = Vector3.One;
    private Vector3 _center;

    public Vector3 Size
    {
        get => _size;
        set
        {
            _size = value;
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

    public override Bounds LocalBounds => Engine.Bounds.Around(_center, _size);

    internal override RigidBodyShape[] BuildShapes(Vector3 scale)
    {
        var size = _size * scale;
        return [Shift(new BoxShape(Thick(size.X), Thick(size.Y), Thick(size.Z)), _center * scale)];
    }
}
