/*
 * Decides whether a light has a cone angle and may throw shadows: only Spot does.
 */
namespace Engine;

public enum LightKind { Point, Spot }
