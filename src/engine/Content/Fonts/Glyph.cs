namespace Engine;

/// <summary>A drawn character: where it is in the atlas, and where its lower left corner belongs relative to the pen on the base line, in pixels.</summary>
internal readonly record struct Glyph(Texture? Page, Vector2 UvMin, Vector2 UvMax, Vector2 Corner, Vector2 Size);
