using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>
/// Finds in each step which colliders touch a trigger, and tells both sides. Contacts that have ended come first, then new ones,
/// then those that go on.
/// </summary>
internal sealed class TriggerContacts(PhysicsSystem physics)
{
    private sealed class Contact(Collider a, Collider b)
    {
        public readonly Collider A = a, B = b;
        public int SeenInStep;
        public bool Told;

        /// <summary>When a fast body met the other collider: as a share of its way in this step. -1 for all other contacts.</summary>
        public float Way = -1;
    }

    private readonly Dictionary<(Collider, Collider), Contact> _contacts = [];
    private readonly List<Collider> _moved = [];
    private readonly HashSet<Collider> _new = [];
    private readonly List<IDynamicTreeProxy> _near = [];
    private readonly List<Contact> _gone = [], _came = [], _stay = [];
    private int _step, _treeVersion;

    /// <summary>Makes the next step look for contacts of a collider that has moved, even if no body or agent carries it.</summary>
    public void NoteMove(Collider collider)
    {
        if (collider.Moved) return;
        collider.Moved = true;
        _moved.Add(collider);
    }

    /// <summary>A new collider can touch things that move, but not the walls that it was built into.</summary>
    public void NoteNew(Collider collider) => _new.Add(collider);

    public void Step()
    {
        _step++;
        // Only colliders that move look around for contacts; they also find new colliders. If all triangles of a new house looked
        // around, that would take longer than building it. When the tree of objects has changed, colliders that didn't move before
        // may be carried by a body now, so go through all of them.
        var regrouped = _treeVersion != PhysicsSystem.TreeVersion || _new.Count > 0;
        _treeVersion = PhysicsSystem.TreeVersion;
        foreach (var collider in regrouped ? physics.Colliders : _moved)
        {
            if (collider.Moved || collider.Mover != null || collider.HasMet && _new.Contains(collider)) Find(collider);
        }
        foreach (var collider in _moved) collider.Moved = false;
        _moved.Clear();
        _new.Clear();
        Sort();
        Tell(_gone, static (own, other) => own.CallTriggerExit(other));
        Tell(_came, static (own, other) => own.CallTriggerEnter(other));
        Tell(_stay, static (own, other) => own.CallTriggerStay(other));
    }

    private static bool Moves(Collider collider) => collider.Moved || collider.Mover != null;

    private void Find(Collider collider)
    {
        if (collider.Proxy is not { } proxy || collider.Doomed || collider.Object.Doomed) return;
        collider.SearchedInStep = _step;
        if (collider.Mover is Body { CameFrom: { } from }) Sweep(collider, from);
        if (collider.IsTrigger) FindAround(collider, proxy);
        else FindTriggers(collider, proxy);
    }

    private void FindAround(Collider trigger, RigidBody proxy)
    {
        foreach (var shape in proxy.Shapes)
        {
            _near.Clear();
            physics.Tree.Query(_near, shape.WorldBoundingBox);
            foreach (var near in _near)
            {
                if (near is RigidBodyShape other && Partner(trigger, other) is { } partner && Overlap(shape, other)) Touch(trigger, partner);
            }
        }
    }

    /// <summary>
    /// Goes through all triggers, since there are few. Searching around the collider would be slower: each of a door's hundreds of
    /// triangles is close to as many of its frame.
    /// </summary>
    private void FindTriggers(Collider solid, RigidBody proxy)
    {
        if (proxy.Shapes.Count == 0) return;
        var around = proxy.Shapes[0].WorldBoundingBox;
        for (var i = 1; i < proxy.Shapes.Count; i++) around = JBoundingBox.CreateMerged(around, proxy.Shapes[i].WorldBoundingBox);
        foreach (var trigger in physics.Triggers)
        {
            foreach (var other in trigger.Proxy!.Shapes)
            {
                if (JBoundingBox.Disjoint(around, other.WorldBoundingBox) || Partner(solid, other) == null) continue;
                if (Overlaps(proxy, other)) Touch(solid, trigger);
            }
        }
    }

    private static bool Overlaps(RigidBody proxy, RigidBodyShape other)
    {
        foreach (var shape in proxy.Shapes)
            if (!JBoundingBox.Disjoint(shape.WorldBoundingBox, other.WorldBoundingBox) && Overlap(shape, other))
                return true;
        return false;
    }

    /// <summary>Finds what a fast body has touched between its last place and this one, and in which order.</summary>
    private void Sweep(Collider collider, System.Numerics.Vector3 from)
    {
        var size = collider.Bounds.Size;
        var radius = MathF.Max(0.005f, MathF.Min(size.X, MathF.Min(size.Y, size.Z)) / 2);
        var way = ((SceneComponent)collider.Mover!).Transform.Position - from;
        physics.Tree.SweepCastSphere(radius, Jitter.From(collider.Bounds.Center - way), Jitter.From(way),
            proxy => proxy is RigidBodyShape other && Partner(collider, other) != null,
            hit =>
            {
                var contact = Touch(collider, Partner(collider, (RigidBodyShape)hit.Entity!)!);
                contact.Way = contact.Way < 0 ? hit.Lambda : MathF.Min(contact.Way, hit.Lambda);
                return false;
            },
            out _, out _, out _, out _, out _);
    }

    private Collider? Partner(Collider collider, RigidBodyShape shape)
    {
        if (shape.RigidBody?.Tag is not Collider other || !collider.IsTrigger && !other.IsTrigger) return null;
        if (ReferenceEquals(other.Object, collider.Object) || other.Doomed || other.Object.Doomed) return null;
        if (!Moves(collider) && !Moves(other) && !_contacts.ContainsKey(Key(collider, other))) return null;
        return collider.Mover is { } mover && ReferenceEquals(other.Mover, mover) ? null : other;
    }

    private static bool Overlap(RigidBodyShape a, RigidBodyShape b)
    {
        var (first, second) = (a.RigidBody!, b.RigidBody!);
        return NarrowPhase.Overlap(a, b, first.Orientation, second.Orientation, first.Position, second.Position);
    }

    /// <summary>The older collider comes first, so that a pair has the same key whichever of the two has found the other.</summary>
    private static (Collider, Collider) Key(Collider a, Collider b) => a.Id < b.Id ? (b, a) : (a, b);

    private Contact Touch(Collider a, Collider b)
    {
        var key = Key(a, b);
        if (!_contacts.TryGetValue(key, out var contact)) _contacts[key] = contact = new Contact(key.Item1, key.Item2);
        a.HasMet = b.HasMet = true;
        contact.SeenInStep = _step;
        return contact;
    }

    private void Sort()
    {
        foreach (var (key, contact) in _contacts)
        {
            var (a, b) = key;
            if (!IsThere(a) || !IsThere(b))
            {
                _contacts.Remove(key);
                continue;
            }
            // While one side is switched off the contact waits, and goes on afterwards.
            if (!a.Running || !b.Running) continue;
            if (contact.SeenInStep == _step && !contact.Told)
            {
                contact.Told = true;
                _came.Add(contact);
            }
            else if (contact.SeenInStep != _step && (a.SearchedInStep == _step || b.SearchedInStep == _step))
            {
                _contacts.Remove(key);
                _gone.Add(contact);
            }
            // Most things just lie in a trigger, and no component listens for that in each step.
            else if (a.Object.StayListeners + b.Object.StayListeners > 0) _stay.Add(contact);
            else contact.Way = -1;
        }
        _gone.Sort(_byAge);
        _came.Sort(_byAge);
        _stay.Sort(_byAge);
    }

    private static bool IsThere(Collider collider) => collider is { Alive: true, Doomed: false, Object.Doomed: false };

    private static readonly Comparison<Contact> _byAge = static (x, y) =>
        x.Way != y.Way ? x.Way.CompareTo(y.Way)
        : x.A.Object.Id != y.A.Object.Id ? y.A.Object.Id.CompareTo(x.A.Object.Id)
        : y.B.Object.Id.CompareTo(x.B.Object.Id);

    private static void Tell(List<Contact> contacts, Action<SceneComponent, Collider> call)
    {
        for (var i = 0; i < contacts.Count; i++)
        {
            var contact = contacts[i];
            Tell(contact.A, contact.B, call);
            Tell(contact.B, contact.A, call);
            contact.Way = -1;
        }
        contacts.Clear();
    }

    private static void Tell(Collider own, Collider other, Action<SceneComponent, Collider> call)
    {
        if (!IsThere(own) || !IsThere(other)) return;
        var components = own.Object.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (!components[i].Told) continue;
            call(components[i], other);
            if (!IsThere(own) || !IsThere(other)) return;
        }
    }
}
