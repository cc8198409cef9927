namespace Engine.Tests;

/// <summary>Takes what would be drawn.</summary>
public sealed class SceneCatcher : IDrawBackend
{
    public FrameView? Last { get; private set; }

    internal CameraView Window => Last!.Cameras[^1];

    public void Draw(FrameView view) => Last = view;

    internal DrawItem Item(string name) => Window.Items.Single(item => item.Renderer.Name == name);
}
