namespace Engine;

/// <summary>Passes pointer and keys to the interface, lays it out and draws it.</summary>
internal sealed class UiSystem : HostSystem
{
    public static readonly List<PointerModule> Modules = [];
    public static readonly List<ScrollView> ScrollViews = [];

    public UiSystem() => Display.Resized += Refit;

    public override void ReadInput()
    {
        if (Modules.Count > 0) Modules[0].Process();
        GestureHost.Process();
    }

    public override void AfterUpdates() => Selectable.AdvanceFades();

    public override void LayOut()
    {
        LayoutQueue.Run();
        foreach (var view in ScrollViews) view.Advance();
        if (FrameView.Next is not { } picture) return;
        var letters = GlyphAtlas.Generation;
        Draw(picture);
        // The texture of the letters was full and has been emptied, so the letters that were drawn first are missing.
        if (letters != GlyphAtlas.Generation) Draw(picture);
    }

    public override void End()
    {
        CanvasTree.Clear();
        LayoutQueue.Clear();
        Selectable.Reset();
        UiInput.Reset();
        GestureHost.Clear();
        KeyNavigation.Selectables.Clear();
        Modules.Clear();
        ScrollViews.Clear();
    }

    private static void Draw(FrameView picture)
    {
        picture.Ui.Clear();
        foreach (var layer in CanvasTree.Layers) layer.Draw(picture.Ui);
    }

    private static void Refit()
    {
        foreach (var canvas in CanvasTree.Canvases) canvas.Refit();
    }
}
