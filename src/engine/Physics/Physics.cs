namespace Engine;

/// <summary>Sends rays through the level's solid shapes, and can halt all physics.</summary>
public static class Physics
{
    /// <summary>All layers but the one that rays ignore.</summary>
    public const int AllBut2 = ~(1 << 2);

    /// <summary>While true there are no physics steps, and they aren't made up for later. Reset it in a "finally": without steps nobody can walk.</summary>
    public static bool Held { get; set; }

    /// <summary>
    /// Fills the array with the nearest hits, nearest first, and returns their number.
    /// Triggers and colliders around the start are never hit.
    /// </summary>
    public static int Ray(Vector3 from, Vector3 direction, float length, RayHit[] nearest, int mask = AllBut2) =>
        PhysicsSystem.Current?.Rays.Cast(from, direction, length, nearest, mask) ?? 0;

    public static List<RayHit> RayAll(Ray ray, float length = 1000, int mask = AllBut2) =>
        PhysicsSystem.Current?.Rays.CastAll(ray, length, mask) ?? [];
}
