namespace Engine;

/// <summary>Marks objects with graphics. Drawing doesn't depend on it.</summary>
public sealed class CanvasRenderer : SceneComponent;
