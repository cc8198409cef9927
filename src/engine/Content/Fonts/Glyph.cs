namespace Engine;

/// <summary>A drawn character: where it lies in the atlas, and its lower left corner seen from the pen on the base line, in pixels.</summary>
internal readonly record struct Glyph(Texture? Page, Vector2 UvMin, Vector2 UvMax, Vector2 Corner, Vector2 Size);
