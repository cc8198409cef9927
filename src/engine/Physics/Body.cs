using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>Lets an object fall, fly and come to rest on solid things. Bodies pass through each other and through walkers.</summary>
public class Body : SceneComponent, IMover
{
    private bool _gravity = true, _kinematic, _continuous, _stirred;
    private Vector3 _velocity, _spin, _force;
    private RigidBody? _free;
    private int _builtFor = -1;
    private int _poseRead;

    /// <summary>The greater it is, the less a force moves the body. It plays no part in collisions: bodies only hit things that stand fast. 0 counts as 1.</summary>
    public float Mass { get; set; } = 1;

    public bool Gravity
    {
        get => _gravity;
        set
        {
            _gravity = value;
            if (_free != null) _free.AffectedByGravity = value;
            _stirred = true;
        }
    }

    /// <summary>While true, physics don't move the object: only other code does.</summary>
    public bool Kinematic
    {
        get => _kinematic;
        set
        {
            if (_kinematic == value) return;
            _kinematic = value;
            if (value)
            {
                DropFree();
                (_velocity, _spin) = (Vector3.Zero, Vector3.Zero);
            }
            Rebuild();
        }
    }

    /// <summary>Whether collisions are looked for all along the way between two steps. Otherwise a fast body may pass through a wall or a trigger.</summary>
    public bool Continuous
    {
        get => _continuous;
        set
        {
            _continuous = value;
            Rebuild();
        }
    }

    public Vector3 Velocity
    {
        get => _free is { } free ? Jitter.To(free.Velocity) : _velocity;
        set
        {
            _velocity = value;
            if (_free != null) _free.Velocity = Jitter.From(value);
            _stirred = true;
        }
    }

    /// <summary>Radians a second about each axis.</summary>
    public Vector3 Spin
    {
        get => _free is { } free ? Jitter.To(free.AngularVelocity) : _spin;
        set
        {
            _spin = value;
            if (_free != null) _free.AngularVelocity = Jitter.From(value);
            _stirred = true;
        }
    }

    /// <summary>Where a continuous body was before the last step; null when it didn't fly in that step.</summary>
    internal Vector3? CameFrom { get; private set; }

    /// <summary>Whether the body still moves, or other code has just changed something that may make it move.</summary>
    internal bool Flies => !_kinematic && (_stirred || _free is not { IsActive: false });

    /// <summary>The force acts for the length of the next step.</summary>
    public void AddForce(Vector3 force) => _force += force;

    internal override void OnRunning(bool running)
    {
        if (running) PhysicsSystem.Current?.Add(this);
        else PhysicsSystem.Current?.Remove(this);
        if (!running) DropFree();
    }

    /// <summary>Called before a step: takes shapes and poses that other code has changed into the simulation.</summary>
    internal void Push(Jitter2.World world)
    {
        CameFrom = null;
        if (_kinematic) return;
        if (_free == null || _builtFor != PhysicsSystem.ShapeVersion) Build(world);
        if (_force != Vector3.Zero)
        {
            Velocity += _force / (Mass > 0 ? Mass : 1) * Clock.Delta;
            _force = Vector3.Zero;
        }
        if (_poseRead == Transform.MoveCount) return;
        _free!.Position = Jitter.From(Transform.Position);
        _free.Orientation = Jitter.From(Transform.Rotation);
        _poseRead = Transform.MoveCount;
        _stirred = true;
    }

    /// <summary>Called after a step: takes the pose from the simulation into the transform.</summary>
    internal void Pull()
    {
        _stirred = false;
        if (_free is not { IsActive: true } free) return;
        var before = Transform.Position;
        var now = Jitter.To(free.Position);
        if (before == now && Transform.Rotation == Jitter.To(free.Orientation)) return;
        Transform.Position = now;
        Transform.Rotation = Jitter.To(free.Orientation);
        if (_continuous) CameFrom = before;
        // Only after this read does MoveCount grow when other code writes the position.
        _ = Transform.Position;
        _poseRead = Transform.MoveCount;
    }

    private void Build(Jitter2.World world)
    {
        var (velocity, spin) = (Velocity, Spin);
        DropFree();
        _builtFor = PhysicsSystem.ShapeVersion;
        var free = _free = world.CreateRigidBody();
        free.Tag = this;
        foreach (var collider in Object.AllInChildren<Collider>())
        {
            if (collider is { Running: true, IsTrigger: false } && ReferenceEquals(collider.Mover, this)) AddShapes(free, collider);
        }
        if (free.Shapes.Count > 0) free.SetMassInertia();
        free.AffectedByGravity = _gravity;
        free.EnableCcd = _continuous;
        free.Position = Jitter.From(Transform.Position);
        free.Orientation = Jitter.From(Transform.Rotation);
        (free.Velocity, free.AngularVelocity) = (Jitter.From(velocity), Jitter.From(spin));
        _poseRead = Transform.MoveCount;
    }

    private void AddShapes(RigidBody free, Collider collider)
    {
        var turn = Quaternion.Inverse(Transform.Rotation) * collider.Transform.Rotation;
        var offset = Vector3.Transform(collider.Transform.Position - Transform.Position, Quaternion.Inverse(Transform.Rotation));
        foreach (var shape in collider.BuildShapes(collider.Transform.Scale))
        {
            var placed = turn.IsIdentity && offset == Vector3.Zero
                ? shape
                : new TransformedShape(shape, Jitter.From(offset), JMatrix.CreateFromQuaternion(Jitter.From(turn)));
            free.AddShape(placed, MassInertiaUpdateMode.Preserve);
        }
    }

    private void Rebuild() => _builtFor = -1;

    private void DropFree()
    {
        if (_free is not { } free) return;
        (_velocity, _spin) = (Jitter.To(free.Velocity), Jitter.To(free.AngularVelocity));
        _free = null;
        if (free.IsValid) free.World.Remove(free);
    }
}
