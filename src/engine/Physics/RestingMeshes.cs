using Jitter2;
using Jitter2.Dynamics;

namespace Engine;

/// <summary>
/// Large meshes keep their place while their objects are inactive, but meet nothing: to sort all the triangles of a house out
/// and in again would halt the game before and after each film.
/// </summary>
internal sealed class RestingMeshes(World world)
{
    private const int Large = 24;

    private readonly Dictionary<Collider, (RigidBody Proxy, Mesh? Mesh)> _resting = [];

    /// <returns>False for what is quickly built anew.</returns>
    public bool Take(Collider collider, RigidBody proxy)
    {
        if (collider is not MeshCollider mesh || proxy.Shapes.Count < Large) return false;
        proxy.Tag = null;
        _resting[collider] = (proxy, mesh.Mesh);
        return true;
    }

    /// <returns>None when it isn't the same any more.</returns>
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
