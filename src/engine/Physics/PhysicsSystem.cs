using Jitter2;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>
/// Keeps a copy of every collider in the physics library, for rays and triggers, and lets free bodies fly among them.
/// </summary>
internal sealed class PhysicsSystem : HostSystem
{
    /// <summary>Metres by which the copy of a mesh may differ from the mesh's true place.</summary>
    private const float Tremor = 0.01f;

    private static bool _rehearsed;

    private readonly World _world = NewWorld();
    private readonly List<Collider> _colliders = [];
    private readonly List<Body> _bodies = [];
    private readonly List<Transform> _moved = [];
    private readonly TriggerContacts _contacts;
    private readonly RestingMeshes _resting;
    private bool _solidsMoved;

    public PhysicsSystem()
    {
        Current = this;
        Rays = new RayCaster(this);
        _contacts = new TriggerContacts(this);
        _resting = new RestingMeshes(_world);
    }

    public static PhysicsSystem? Current { get; private set; }

    /// <summary>Grows when the tree of objects changes, so that colliders look for their mover again.</summary>
    public static int TreeVersion { get; set; }

    /// <summary>Grows when any collider comes, goes or changes its shape.</summary>
    public static int ShapeVersion { get; private set; }

    public RayCaster Rays { get; }
    public DynamicTree Tree => _world.DynamicTree;
    public List<Collider> Colliders => _colliders;

    /// <summary>Those of <see cref="Colliders"/> that are triggers.</summary>
    public List<Collider> Triggers { get; } = [];

    public void Add(Collider collider)
    {
        ShapeVersion++;
        _colliders.Add(collider);
        if (collider.IsTrigger) Triggers.Add(collider);
        collider.Transform.Watchers++;
        Build(collider);
        _contacts.NoteNew(collider);
    }

    public void Remove(Collider collider)
    {
        if (!_colliders.Remove(collider)) return;
        Triggers.Remove(collider);
        ShapeVersion++;
        collider.Transform.Watchers--;
        if (collider.Proxy is { } proxy && _resting.Take(collider, proxy)) collider.Proxy = null;
        else Drop(collider);
    }

    /// <summary>Called when a collider is destroyed and won't be added again.</summary>
    public void Forget(Collider collider) => _resting.Forget(collider);

    public void Add(Body body) => _bodies.Add(body);

    public void Remove(Body body) => _bodies.Remove(body);

    /// <summary>Remembers a transform with colliders whose pose has changed.</summary>
    public void NoteMove(Transform transform) => _moved.Add(transform);

    /// <summary>Moves the copies to where their colliders are now. Rays call this, too, so they are right after a teleport.</summary>
    public void TakeOverMoves()
    {
        if (_moved.Count == 0) return;
        for (var i = 0; i < _moved.Count; i++)
        {
            var transform = _moved[i];
            transform.Noted = false;
            if (!transform.Alive) continue;
            foreach (var component in transform.Object.Components)
            {
                if (component is Collider { Proxy: not null } collider) Move(collider);
            }
        }
        _moved.Clear();
    }

    public override void Step()
    {
        for (var i = 0; i < _bodies.Count; i++) _bodies[i].Push(_world);
        TakeOverMoves();
        // Without a flying body there is nothing to simulate: rays and triggers need only the copies. But when something solid has
        // moved, simulate resting bodies, too: they may lie on it.
        if (_bodies.Exists(_solidsMoved ? static body => !body.Kinematic : static body => body.Flies)) _world.Step(Clock.StepMicros / 1e6f, multiThread: false);
        _solidsMoved = false;
        for (var i = 0; i < _bodies.Count; i++) _bodies[i].Pull();
        TakeOverMoves();
        _contacts.Step();
    }

    /// <summary>Prepares the triangles of mesh colliders on another thread.</summary>
    public override void Expect(SceneObject master)
    {
        var meshes = master.AllInChildren<MeshCollider>(inactive: true).ConvertAll(static collider => (Collider: collider, collider.Transform.Scale));
        if (meshes.Count == 0) return;
        Task.Run(() => meshes.ForEach(static mesh => mesh.Collider.BuildShapes(mesh.Scale)));
        if (_rehearsed) return;
        _rehearsed = true;
        Task.Run(() => Rehearse(meshes[0].Collider));
    }

    public override void End()
    {
        Physics.Held = false;
        Current = null;
        _world.Dispose();
    }

    private static World NewWorld()
    {
        var world = new World { SubstepCount = 2, BroadPhaseFilter = new SolidPairs() };
        world.DynamicTree.Filter = SolidPairs.MayMeet;
        return world;
    }

    /// <summary>
    /// Uses the physics library in worlds of its own, so that its code is compiled before the game needs it. The runtime compiles
    /// code well only when it has run again and again for some seconds. Otherwise the first house takes ten times as long to build
    /// as the next one, and the first thing that falls halts the game.
    /// </summary>
    private static async Task Rehearse(Collider collider)
    {
        for (var i = 0; i < 30; i++)
        {
            Drop();
            using (var world = NewWorld()) Place(collider, world);
            await Task.Delay(200);
        }
    }

    /// <summary>Lets things of all shapes fall onto triangles and onto a box, until they have come to rest.</summary>
    private static void Drop()
    {
        using var world = new World { SubstepCount = 2 };
        var ground = world.CreateRigidBody();
        ground.MotionType = MotionType.Static;
        ground.AddShape(new BoxShape(8, 1, 8));
        var slab = new TriangleMesh([new JVector(0, 1, -4), new JVector(0, 1, 4), new JVector(4, 1, 0)], [0, 1, 2, 0, 2, 1]);
        ground.AddShapes(TriangleShape.CreateAllShapes(slab), MassInertiaUpdateMode.Preserve);
        foreach (var side in new[] { -1, 1 })
        {
            foreach (var shape in new RigidBodyShape[] { new BoxShape(0.3f), new CapsuleShape(0.1f, 0.2f), new SphereShape(0.2f), new TransformedShape(new BoxShape(0.3f), JVector.UnitX) })
            {
                var thing = world.CreateRigidBody();
                thing.AddShape(shape);
                thing.EnableCcd = true;
                thing.Position = new JVector(side, 1.5f, 0);
            }
        }
        for (var steps = 0; steps < 150; steps++) world.Step(Clock.StepMicros / 1e6f, multiThread: false);
    }

    private static RigidBody Place(Collider collider, World world)
    {
        var transform = collider.Transform;
        var proxy = world.CreateRigidBody();
        proxy.MotionType = MotionType.Static;
        proxy.Tag = collider;
        proxy.Position = Jitter.From(transform.Position);
        proxy.Orientation = Jitter.From(transform.Rotation);
        proxy.AddShapes(collider.BuildShapes(transform.Scale), MassInertiaUpdateMode.Preserve);
        // Marks the shapes as resting. In each step the library looks at all others, and a house has hundreds of thousands of triangles.
        foreach (var shape in proxy.Shapes) world.DynamicTree.DeactivateProxy(shape);
        return proxy;
    }

    private void Build(Collider collider)
    {
        collider.Proxy = _resting.Wake(collider) ?? Place(collider, _world);
        collider.BuiltScale = collider.Transform.Scale;
    }

    private void Drop(Collider collider)
    {
        if (collider.Proxy is not { } proxy) return;
        collider.Proxy = null;
        _world.Remove(proxy);
    }

    /// <summary>
    /// Whether a mesh has moved so little that its copy can stay where it is. A running machine shakes by millimetres, and sorting
    /// its thousands of triangles each time would take most of a frame.
    /// </summary>
    private static bool Trembles(Collider collider)
    {
        var (transform, proxy) = (collider.Transform, collider.Proxy!);
        return collider.BuiltScale == transform.Scale
            && Vector3.DistanceSquared(transform.Position, Jitter.To(proxy.Position)) < Tremor * Tremor
            && 1 - MathF.Abs(Quaternion.Dot(transform.Rotation, Jitter.To(proxy.Orientation))) < 1e-6f;
    }

    private void Move(Collider collider)
    {
        var transform = collider.Transform;
        if (collider is MeshCollider && Trembles(collider)) return;
        if (collider.BuiltScale != transform.Scale)
        {
            Drop(collider);
            Build(collider);
            ShapeVersion++;
        }
        else
        {
            // Write only what has changed: for each of the two the library sorts all triangles of a mesh anew. A drawer only slides, a
            // door only turns.
            var (proxy, position, rotation) = (collider.Proxy!, Jitter.From(transform.Position), Jitter.From(transform.Rotation));
            if (proxy.Position != position) proxy.Position = position;
            if (!proxy.Orientation.Equals(rotation)) proxy.Orientation = rotation;
        }
        _solidsMoved |= SolidPairs.IsSolid(collider);
        _contacts.NoteMove(collider);
    }
}
