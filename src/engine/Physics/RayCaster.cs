using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>Collects the nearest hits of a ray without making garbage.</summary>
internal sealed class RayCaster
{
    private readonly PhysicsSystem _physics;
    private readonly DynamicTree.RayCastFilterPre _isSought;
    private readonly DynamicTree.RayCastFilterPost _collect;
    private Vector3 _from, _direction;
    private int _mask, _count;
    private RayHit[] _hits = [];
    private List<RayHit>? _all;

    public RayCaster(PhysicsSystem physics)
    {
        _physics = physics;
        _isSought = IsSought;
        _collect = Collect;
    }

    public int Cast(Vector3 from, Vector3 direction, float length, RayHit[] nearest, int mask)
    {
        _hits = nearest;
        _all = null;
        Run(from, direction, length, mask);
        // Don't hold on to the caller's array: its hits would keep a destroyed scene in memory.
        _hits = [];
        Array.Clear(nearest, _count, nearest.Length - _count);
        return _count;
    }

    public List<RayHit> CastAll(Ray ray, float length, int mask)
    {
        var all = _all = [];
        Run(ray.From, ray.Direction, length, mask);
        _all = null;
        all.Sort((a, b) => a.Distance.CompareTo(b.Distance));
        return all;
    }

    private void Run(Vector3 from, Vector3 direction, float length, int mask)
    {
        _count = 0;
        if (Angles.IsZero(direction) || length <= 0) return;
        _physics.TakeOverMoves();
        (_from, _direction, _mask) = (from, Vector3.Normalize(direction), mask);
        // Every hit is refused, so that the search goes on and visits them all.
        _physics.Tree.RayCast(Jitter.From(from), Jitter.From(_direction), length, _isSought, _collect, out _, out _, out _);
    }

    private bool IsSought(IDynamicTreeProxy proxy) =>
        proxy is RigidBodyShape { RigidBody.Tag: Collider { IsTrigger: false, Doomed: false } collider }
        && (_mask >> collider.Object.Layer & 1) != 0 && !collider.Object.Doomed;

    private bool Collect(DynamicTree.RayCastResult result)
    {
        // The ray starts inside this shape, which doesn't count as a hit.
        if (result.Lambda <= 0) return false;
        var collider = (Collider)((RigidBodyShape)result.Entity!).RigidBody!.Tag!;
        var hit = new RayHit(collider.Object, collider, _from + _direction * result.Lambda, Jitter.To(result.Normal), result.Lambda);
        if (_all != null) AddToAll(hit);
        else Insert(hit);
        return false;
    }

    /// <summary>A mesh is many shapes, but one collider: only its nearest hit counts.</summary>
    private void AddToAll(RayHit hit)
    {
        var known = _all!.FindIndex(other => ReferenceEquals(other.Collider, hit.Collider));
        if (known < 0) _all.Add(hit);
        else if (hit.Distance < _all[known].Distance) _all[known] = hit;
    }

    private void Insert(RayHit hit)
    {
        for (var i = 0; i < _count; i++)
        {
            if (!ReferenceEquals(_hits[i].Collider, hit.Collider)) continue;
            if (_hits[i].Distance <= hit.Distance) return;
            Array.Copy(_hits, i + 1, _hits, i, _count - i - 1);
            _count--;
            break;
        }
        var at = _count;
        while (at > 0 && _hits[at - 1].Distance > hit.Distance) at--;
        if (at == _hits.Length) return;
        if (_count == _hits.Length) _count--;
        Array.Copy(_hits, at, _hits, at + 1, _count - at);
        _hits[at] = hit;
        _count++;
    }
}
