namespace Engine;

internal static class LayoutSize
{
    /// <summary>The size that an object wants: that of its layout element, or else of its text, sprite or inner layout, or else the size it has.</summary>
    public static float Wanted(RectTransform rect, int axis)
    {
        float? wanted = null;
        var most = float.MaxValue;
        foreach (var component in rect.Object.Components)
        {
            if (!component.Running) continue;
            if (axis == 1 && component is LayoutElement { MostHeight: var limit }) most = limit;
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
        return Math.Min(most, wanted ?? rect.Size[axis]);
    }
}
