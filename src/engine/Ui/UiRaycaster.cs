namespace Engine;

/// <summary>Makes the graphics of the canvas on the same object react to the pointer.</summary>
public sealed class UiRaycaster : SceneComponent
{
    internal override void OnRunning(bool running) => CanvasTree.Touch();
}
