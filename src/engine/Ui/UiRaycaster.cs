namespace Engine;

/// <summary>Lets the graphics of the canvas on the same object take hits.</summary>
public sealed class UiRaycaster : SceneComponent
{
    internal override void OnRunning(bool running) => CanvasTree.Touch();
}
