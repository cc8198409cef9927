namespace Engine;

/// <summary>A lamp of a model file. The angle, in degrees, is the full opening of a spot light.</summary>
public sealed record ModelLamp(LightKind Kind, Rgba Color, float Intensity, float Range, float Angle);
