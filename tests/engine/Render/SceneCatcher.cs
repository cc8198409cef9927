namespace Engine.Tests;

/// <summary>Draws nothing, but keeps the last frame for a test to look at.</summary>
public sealed class SceneCatcher : IDrawBackend
{
    public FrameView? Last { get; private set; }

    internal CameraView Window => Last!.Cameras[^1];

    public void Draw(FrameView view) => Last = view;

    internal DrawItem Item(string name) => Window.Items.Single(item => item.Renderer.Name == name);
}
