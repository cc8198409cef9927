using Jitter2.Collision;
using Jitter2.Collision.Shapes;

namespace Engine;

/// <summary>Limits the simulation to collisions between free bodies and the solid parts of the level.</summary>
internal sealed class SolidPairs : IBroadPhaseFilter
{
    /// <summary>
    /// The library remembers all pairs that this lets through, and walks them in each step. A house has hundreds of thousands
    /// of triangles that touch each other and never move.
    /// </summary>
    public static bool MayMeet(IDynamicTreeProxy a, IDynamicTreeProxy b) =>
        (a as RigidBodyShape)?.RigidBody?.Tag is Body != (b as RigidBodyShape)?.RigidBody?.Tag is Body;

    public bool Filter(IDynamicTreeProxy a, IDynamicTreeProxy b)
    {
        var (first, second) = ((a as RigidBodyShape)?.RigidBody?.Tag, (b as RigidBodyShape)?.RigidBody?.Tag);
        return first is Body && IsSolid(second) || second is Body && IsSolid(first);
    }

    public static bool IsSolid(object? tag) =>
        tag is Collider { IsTrigger: false } collider && (LevelRules.Current.Solid >> collider.Object.Layer & 1) != 0 && collider.Mover == null;
}
