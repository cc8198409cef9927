namespace Engine;

/// <summary>A corner of a triangle of the interface. v of the texture coordinates runs down from the picture's top.</summary>
public readonly record struct UiVertex(Vector2 Position, Vector2 Uv, Rgba Color);
