namespace Engine;

/// <summary>A mark of objects that carry graphics; canvases draw without it.</summary>
public sealed class CanvasRenderer : SceneComponent;
