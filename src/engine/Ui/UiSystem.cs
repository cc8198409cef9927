namespace Engine;

/// <summary>Hands pointer and keys to the interface, lays it out and draws it.</summary>
internal sealed class UiSystem : HostSystem
{
    public UiSystem() => Display.Resized += Refit;

    public override void AfterUpdates() => CrossFades.Advance();

    public override void LayOut()
    {
        LayoutQueue.Run();
        if (FrameView.Next is not { } view) return;
        foreach (var layer in CanvasTree.Layers) layer.Draw(view.Ui);
    }

    public override void End()
    {
        CanvasTree.Clear();
        LayoutQueue.Clear();
        CrossFades.Clear();
    }

    private static void Refit()
    {
        foreach (var canvas in CanvasTree.Canvases) canvas.Refit();
    }
}
