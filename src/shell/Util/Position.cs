namespace Noxel.Core.Model;

/// <summary>A point in the world and a rotation.</summary>
public sealed class Position
{
    private readonly Vector3 _coords;

    /// <summary>Degrees from 0 to 360 about each axis.</summary>
    private readonly Vector3 _rotation;

    public Position(float x, float y, float z) => _coords = new Vector3(x, y, z);

    public Position(float x, float y, float z, float qx, float qy, float qz, float qw) : this(x, y, z) =>
        _rotation = Angles.ToEuler(new Quaternion(qx, qy, qz, qw));

    public Position(Transform transform)
    {
        _coords = transform.Position;
        _rotation = transform.Euler;
    }

    public Vector3 Coords => _coords;
    public Quaternion Rotation => Angles.FromEuler(_rotation);
}
