namespace Engine;

/// <summary>A light as it shines in one picture.</summary>
internal readonly record struct Lamp(Vector3 Position, Vector3 Direction, Vector3 Color, float Range, float Angle, bool Baked, RoomShape? Room);
