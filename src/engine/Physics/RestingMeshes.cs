using Jitter2;
using Jitter2.Dynamics;

namespace Engine;

/// <summary>
/// Keeps the copies of large meshes in the physics library while their objects are inactive; nothing hits them there. The house
/// is inactive during a film: taking all its triangles out and sorting them in again would halt the game before and after it.
/// </summary>
internal sealed class RestingMeshes(World world)
{
    // In triangles.
    private const int Large = 24;

    private readonly Dictionary<Collider, (RigidBody Proxy, Mesh? Mesh)> _resting = [];

    /// <returns>False for small shapes, which are quickly built anew: the caller must remove them.</returns>
    public bool Take(Collider collider, RigidBody proxy)
    {
        if (collider is not MeshCollider mesh || proxy.Shapes.Count < Large) return false;
        proxy.Tag = null;
        _resting[collider] = (proxy, mesh.Mesh);
        return true;
    }

    /// <returns>Null when no copy was kept, or the collider has changed or moved since.</returns>
    public RigidBody? Wake(Collider collider)
    {
        if (!_resting.TryGetValue(collider, out var place)) return null;
        var (transform, proxy) = (collider.Transform, place.Proxy);
        if (((MeshCollider)collider).Mesh != place.Mesh || collider.BuiltScale != transform.Scale
            || proxy.Position != Jitter.From(transform.Position) || !proxy.Orientation.Equals(Jitter.From(transform.Rotation)))
        {
            Forget(collider);
            return null;
        }
        _resting.Remove(collider);
        proxy.Tag = collider;
        return proxy;
    }

    public void Forget(Collider collider)
    {
        if (_resting.Remove(collider, out var place)) world.Remove(place.Proxy);
    }
}
