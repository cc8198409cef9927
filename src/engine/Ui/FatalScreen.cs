/*
 * Builds a message screen from code alone, on a canvas of its own with a title, a text and a
 * button in a column. Show makes the canvas, fills it, selects the button and frees the pointer.
 * It returns at once; the given action runs later, when the button is clicked.
 */
namespace Engine;

/// <summary>One message and one button above everything, for errors before the game can show anything itself.</summary>
internal static class FatalScreen
{
    /// <summary>
    /// Layers are sorted by this number, so canvases with a lower order are drawn behind the
    /// message.
    /// </summary>
    private const int Order = 30000;

    public static void Show(string title, string text, string button, Action then)
    {
        var screen = NewCanvas();
        screen.Object.Add<Image>().Color = new Rgba(0.02f, 0.02f, 0.03f, 0.96f);

        var panel = Child("Panel", screen);
        // The height starts at 0 because the SizeFitter below sets it from the column's content.
        panel.SizeDelta = new Vector2(900, 0);
        var column = panel.Object.Add<Column>();
        (column.Gap, column.ChildAlign, column.Padding) = (36, TextAnchor.UpperCenter, new Vector4(40));
        panel.Object.Add<SizeFitter>().Fit = Axes.Height;
        AddText(panel, title, Font.SemiBold, 44);
        AddText(panel, text, Font.Regular, 28);

        var key = Child("Button", panel);
        key.Object.Add<Image>().Color = new Rgba(0.32f, 0.08f, 0.08f);
        var row = key.Object.Add<Row>();
        (row.Padding, row.ChildAlign) = (new Vector4(48, 14, 48, 14), TextAnchor.MiddleCenter);
        AddText(key, button, Font.SemiBold, 30);
        key.Object.Add<Button>().OnClick.Add(() =>
        {
            // The screen is destroyed before the action runs, so the action may call Show again.
            EngineObject.Destroy(screen.Object);
            then();
        });
        UiInput.Selected = key.Object;
        // A captured pointer couldn't be moved to the button.
        Pointer.Captured = false;
    }

    private static RectTransform NewCanvas()
    {
        var screen = Child("Fatal", null);
        Scenes.Keep(screen.Object);
        screen.Object.Add<CanvasScaler>();
        var canvas = screen.Object.Add<Canvas>();
        canvas.SortingOrder = Order;
        screen.Object.Add<UiRaycaster>();
        // The scene with the game's own pointer module may not be there yet.
        if (UiSystem.Modules.Count == 0) screen.Object.Add<PointerModule>();
        return screen;
    }

    /// <summary>
    /// The labels take no hits, so a click on the button's text reaches the button.
    /// </summary>
    private static void AddText(RectTransform parent, string text, Font font, float size)
    {
        var label = Child("Text", parent).Object.Add<PlainText>();
        (label.Text, label.Font, label.Size, label.Align, label.TakesHits) = (text, font, size, TextAnchor.MiddleCenter, false);
    }

    private static RectTransform Child(string name, RectTransform? parent)
    {
        var rect = (RectTransform)new SceneObject(name, true).Transform;
        rect.SetParent(parent, false);
        return rect;
    }
}
