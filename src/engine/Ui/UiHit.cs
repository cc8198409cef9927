namespace Engine;

/// <summary>A graphic under a point of the screen.</summary>
public readonly record struct UiHit(SceneObject Object, Graphic Graphic);
