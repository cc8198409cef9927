namespace Engine;

/// <summary>Where a ray met a collider. The object is the one that carries the collider.</summary>
public readonly record struct RayHit(SceneObject Object, Collider Collider, Vector3 Point, Vector3 Normal, float Distance);

/// <summary>A start and a direction of any length.</summary>
public readonly record struct Ray(Vector3 From, Vector3 Direction);
