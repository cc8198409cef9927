namespace Engine;

internal static class LayoutSize
{
    /// <summary>The preferred size: that of a layout element, else of text, sprite or inner layout, else its own.</summary>
    public static float Wanted(RectTransform rect, int axis)
    {
        float? wanted = null;
        foreach (var component in rect.Object.Components)
        {
            if (!component.Running) continue;
            var size = component switch
            {
                LayoutElement element when element.Preferred(axis) >= 0 => element.Preferred(axis),
                Graphic graphic => graphic.Preferred(axis),
                LayoutGroup group => group.Preferred(axis),
                _ => null,
            };
            if (component is LayoutElement && size != null) return size.Value;
            if (size > (wanted ?? -1)) wanted = size;
        }
        return wanted ?? rect.Size[axis];
    }
}
