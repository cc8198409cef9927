namespace Engine.Tests;

/// <summary>A host with a canvas, a pointer and a painter.</summary>
public abstract class UiFixture : HostFixture
{
    protected UiFixture()
    {
        new SceneObject("pointer").Add<PointerModule>();
        Root = NewCanvas("UI", null, 0);
    }

    protected Painter Painter { get; } = new() { Off = true };
    protected override IDrawBackend? Draw => Painter;

    /// <summary>The canvas; one unit is one pixel of the 1280 x 720 window.</summary>
    protected RectTransform Root { get; }

    protected static RectTransform NewCanvas(string name, RectTransform? parent, int order)
    {
        var rect = New(name, parent, 0, 0, 0, 0);
        rect.Stretch();
        var canvas = rect.Object.Add<Canvas>();
        (canvas.OverrideSorting, canvas.SortingOrder) = (true, order);
        rect.Object.Add<UiRaycaster>();
        return rect;
    }

    /// <summary>Makes a rectangle at this distance from the parent's top left corner.</summary>
    protected static RectTransform New(string name, RectTransform? parent, float left, float top, float width, float height)
    {
        var rect = (RectTransform)new SceneObject(name, true).Transform;
        rect.SetParent(parent, false);
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new Vector2(0, 1), new Vector2(0, 1), new Vector2(0, 1));
        (rect.AnchoredPosition, rect.SizeDelta) = (new Vector2(left, -top), new Vector2(width, height));
        return rect;
    }

    protected static T New<T>(string name, RectTransform? parent, float left, float top, float width, float height) where T : SceneComponent =>
        New(name, parent, left, top, width, height).Object.Add<T>();

    /// <summary>Clicks at a place that is measured from the top left corner of the window.</summary>
    protected void ClickAt(float x, float y)
    {
        Down(x, y);
        Up();
    }

    protected void Down(float x, float y)
    {
        Hands.MoveTo(new Vector2(x, 720 - y));
        Hands.Press(Key.MouseLeft);
        Host.Frame();
    }

    protected void Move(float x, float y)
    {
        Hands.MoveTo(new Vector2(x, 720 - y));
        Host.Frame();
    }

    protected void Up()
    {
        Hands.Release(Key.MouseLeft);
        Host.Frame();
    }

    protected void Strike(Key key)
    {
        Hands.Press(key);
        Host.Frame();
        Hands.Release(key);
        Host.Frame();
    }

    /// <summary>Draws the next frame. If the variable UI_PICTURES names a folder, the picture is also saved there.</summary>
    protected void Paint(string name)
    {
        Painter.Off = false;
        Host.Frame();
        Painter.Off = true;
        if (Environment.GetEnvironmentVariable("UI_PICTURES") is { Length: > 0 } folder) Painter.Save(Path.Combine(folder, name + ".png"));
    }
}
