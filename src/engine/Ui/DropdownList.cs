/*
 * Builds the open list as objects below the dropdown: a clear cover with a canvas layer of its
 * own, then a panel, a view and the content with one button per option. Build returns the cover,
 * which the dropdown keeps and destroys to close the list. A click on an item ends in
 * Dropdown.Choose, one on the cover in Dropdown.Close. The cover gets its size before the panel is
 * placed, because Place measures the free room against it.
 */
namespace Engine;

/// <summary>Builds the open list of a dropdown: a cover that closes it, and the options in a scroll view.</summary>
internal static class DropdownList
{
    private const float Margin = 16;

    public static SceneObject Build(Dropdown dropdown)
    {
        var box = (RectTransform)dropdown.Transform;
        var canvas = dropdown.Object.InParents<Canvas>();
        var cover = Child("Dropdown List", box);
        var layer = cover.Object.Add<Canvas>();
        // A layer of its own starts without a clip area, so those around the dropdown don't cut
        // the list.
        layer.OverrideSorting = true;
        // One above the dropdown's layer, or 1 when the dropdown is not drawn.
        layer.SortingOrder = CanvasTree.LayerOf(dropdown.Object)?.Order + 1 ?? 1;
        cover.Object.Add<UiRaycaster>();
        cover.Object.Add<LayoutElement>().Ignore = true;
        if (canvas?.Root.Transform is RectTransform root) Cover(cover, root);
        cover.Object.Add<Image>().Color = Rgba.Clear;
        cover.Object.Add<DropdownCover>().Dropdown = dropdown;

        var panel = Child("Panel", cover);
        // At least one row, but no more than there are options: 20 options with MostVisible 8 show
        // 8 rows, 448 units high at the default ItemHeight.
        var shown = Math.Min(dropdown.Options.Count, Math.Max(1, dropdown.MostVisible));
        var border = dropdown.ListSprite?.Border ?? Vector4.Zero;
        Place(panel, box, cover, shown * dropdown.ItemHeight + border.Y + border.W);
        var background = panel.Object.Add<Image>();
        (background.Sprite, background.Color) = (dropdown.ListSprite, dropdown.ListColor);
        if (dropdown.ListSprite != null) background.Kind = ImageKind.Sliced;

        var view = Child("View", panel);
        view.Stretch();
        (view.OffsetMin, view.OffsetMax) = (new Vector2(border.X, border.Y), -new Vector2(border.Z, border.W));
        var content = Child("Content", view);
        (content.AnchorMin, content.AnchorMax, content.Pivot) = (new Vector2(0, 1), Vector2.One, new Vector2(0.5f, 1));
        (content.AnchoredPosition, content.SizeDelta) = (Vector2.Zero, new Vector2(0, dropdown.Options.Count * dropdown.ItemHeight));
        for (var i = 0; i < dropdown.Options.Count; i++) AddItem(dropdown, content, i);
        var scroll = panel.Object.Add<ScrollView>();
        (scroll.Viewport, scroll.Content) = (view, content);
        // 1 is the top. With 20 options, 8 shown and Value 10 this gives 1 - (10 - 4) / 12 = 0.5.
        // The condition also keeps the divisor above zero.
        if (dropdown.Options.Count > shown) scroll.Vertical = 1 - (dropdown.Value - shown / 2f) / (dropdown.Options.Count - shown);
        // The content has one child per option in the same order, so Value serves as the child
        // index. Dropdown.Open builds no list without options.
        if (UiInput.KeysInUse) UiInput.Selected = content.Object.ChildList[dropdown.Value];
        return cover.Object;
    }

    private static void AddItem(Dropdown dropdown, RectTransform content, int index)
    {
        var option = dropdown.Options[index];
        var item = Child(option.Text ?? $"Option {index}", content);
        (item.AnchorMin, item.AnchorMax, item.Pivot) = (new Vector2(0, 1), Vector2.One, new Vector2(0.5f, 1));
        (item.AnchoredPosition, item.SizeDelta) = (new Vector2(0, -index * dropdown.ItemHeight), new Vector2(0, dropdown.ItemHeight));
        item.Object.Add<Image>().Color = dropdown.ChosenColor;
        var button = item.Object.Add<Button>();
        // All items have the same image colour; only the tint marks the chosen one.
        button.NormalTint = index == dropdown.Value ? Rgba.White : Rgba.Clear;
        button.HoverTint = button.SelectedTint = Rgba.White.WithAlpha(0.7f);
        button.OnClick.Add(() => dropdown.Choose(index));

        var textStart = Margin;
        if (option.Sprite != null)
        {
            var icon = Child("Icon", item);
            icon.Inset(0, Margin, dropdown.ItemHeight - Margin);
            icon.SizeDelta = new Vector2(dropdown.ItemHeight - Margin);
            var picture = icon.Object.Add<Image>();
            (picture.Sprite, picture.KeepAspect, picture.TakesHits) = (option.Sprite, true, false);
            // At the default height the text then starts at 16 + 56 = 72 instead of 16.
            textStart += dropdown.ItemHeight;
        }
        if (option.Text == null) return;
        var label = Child("Text", item);
        label.Stretch();
        (label.OffsetMin, label.OffsetMax) = (new Vector2(textStart, 0), new Vector2(-Margin, 0));
        var text = label.Object.Add<PlainText>();
        (text.Text, text.TakesHits, text.Wrap, text.Overflow) = (option.Text, false, false, Overflow.Ellipsis);
        if (dropdown.Caption is { } caption) (text.Font, text.Size, text.Color) = (caption.Font, caption.Size, caption.Color);
    }

    /// <summary>Places the list below the dropdown, or above it when there is no room.</summary>
    private static void Place(RectTransform panel, RectTransform box, RectTransform cover, float height)
    {
        var rect = box.Rect;
        // Y grows upwards here, so Rect.Top, the smallest Y, is the lower edge on the screen.
        var low = cover.ToLocal(box.ToWorld(new Vector3(rect.Left, rect.Top, 0)));
        var high = cover.ToLocal(box.ToWorld(new Vector3(rect.Left, rect.Bottom, 0)));
        // With low.Y at -200, a height of 448 and the cover's lower edge at -540, the list would
        // reach -648, so it opens upwards.
        var up = low.Y - height < cover.Rect.Top;
        panel.Pivot = new Vector2(0, up ? 0 : 1);
        panel.SizeDelta = new Vector2(rect.Width, height);
        panel.LocalPosition = up ? high : low;
    }

    private static void Cover(RectTransform cover, RectTransform root)
    {
        // The cover's parent is the dropdown, so it takes size and centre from the root canvas
        // instead of stretching to its parent.
        cover.SizeDelta = root.Size;
        cover.Position = root.Center;
    }

    private static RectTransform Child(string name, RectTransform parent)
    {
        var rect = (RectTransform)new SceneObject(name, true).Transform;
        rect.SetParent(parent, false);
        return rect;
    }
}
