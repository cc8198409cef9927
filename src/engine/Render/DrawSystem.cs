namespace Engine;

/// <summary>Collects what the picture consists of and hands it to the drawing backend.</summary>
internal sealed class DrawSystem : HostSystem
{
    private readonly IDrawBackend? _backend;

    public DrawSystem(IDrawBackend? backend)
    {
        _backend = backend;
        FrameView.Next = backend == null ? null : new FrameView();
    }

    public override void Draw()
    {
        if (_backend == null || FrameView.Next is not { } view) return;
        (view.Width, view.Height, view.Time) = (Display.Width, Display.Height, Clock.RealTime);
        _backend.Draw(view);
        view.Ui.Clear();
    }

    public override void End() => FrameView.Next = null;
}
