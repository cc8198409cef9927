using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>A shape that rays and bodies hit and triggers notice. While its object is inactive it does nothing.</summary>
public abstract class Collider : SceneComponent
{
    private IMover? _mover;
    private int _moverVersion = -1;

    /// <summary>A trigger stops nothing, and rays go through it; it only reports which colliders touch it.</summary>
    public bool IsTrigger { get; set => Change(ref field, value); }

    /// <summary>The box around the shape in the scene.</summary>
    public Bounds Bounds
    {
        get
        {
            var local = LocalBounds;
            var first = Transform.ToWorld(local.Min);
            var bounds = new Bounds(first, first);
            for (var corner = 1; corner < 8; corner++)
            {
                bounds = bounds.With(Transform.ToWorld(new Vector3(
                    (corner & 1) == 0 ? local.Min.X : local.Max.X,
                    (corner & 2) == 0 ? local.Min.Y : local.Max.Y,
                    (corner & 4) == 0 ? local.Min.Z : local.Max.Z)));
            }
            return bounds;
        }
    }

    public abstract Bounds LocalBounds { get; }

    /// <summary>The collider's copy in the physics library, where rays and triggers find it.</summary>
    internal RigidBody? Proxy { get; set; }
    internal Vector3 BuiltScale { get; set; }

    /// <summary>Whether the collider has moved since the last step.</summary>
    internal bool Moved { get; set; }

    /// <summary>The last step in which its contacts were looked for anew.</summary>
    internal int SearchedInStep { get; set; }

    /// <summary>Whether the collider has ever touched a trigger, or, if it is one itself, has been touched.</summary>
    internal bool HasMet { get; set; }

    /// <summary>The nearest body or agent above in the tree. Colliders with the same mover never touch each other.</summary>
    internal IMover? Mover
    {
        get
        {
            if (_moverVersion == PhysicsSystem.TreeVersion) return _mover;
            _moverVersion = PhysicsSystem.TreeVersion;
            return _mover = Object.InParents(typeof(IMover)) as IMover;
        }
    }

    internal abstract RigidBodyShape[] BuildShapes(Vector3 scale);

    internal override void OnRunning(bool running)
    {
        if (running) PhysicsSystem.Current?.Add(this);
        else PhysicsSystem.Current?.Remove(this);
    }

    internal override void OnGone() => PhysicsSystem.Current?.Forget(this);

    /// <summary>Sets something that the shape is built from.</summary>
    private protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (Proxy == null) return;
        PhysicsSystem.Current?.Remove(this);
        PhysicsSystem.Current?.Add(this);
    }

    /// <summary>Makes flat shapes a little thick: the collision search needs shapes with an inside.</summary>
    protected static float Thick(float size) => MathF.Max(MathF.Abs(size), 0.001f);

    private protected static RigidBodyShape Shift(RigidBodyShape shape, Vector3 center) =>
        center == Vector3.Zero ? shape : new TransformedShape(shape, new JVector(center.X, center.Y, center.Z));
}
