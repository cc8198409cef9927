using System.Drawing;

namespace Engine;

/// <summary>What lies below its object is drawn and hit only inside its rectangle. Canvases with their own sorting stand out of it.</summary>
public sealed class ClipArea : SceneComponent
{
    /// <summary>The next one above, found when the canvases are sorted.</summary>
    internal ClipArea? Outer { get; set; }

    internal bool Contains(Vector2 pixel) =>
        Transform is RectTransform rect && CanvasTree.Covers(rect, pixel) && (Outer is not { } outer || outer.Contains(pixel));

    /// <summary>In window pixels.</summary>
    internal RectangleF Pixels
    {
        get
        {
            if (Transform is not RectTransform transform) return RectangleF.Empty;
            return Outer is { } outer ? RectangleF.Intersect(transform.Pixels, outer.Pixels) : transform.Pixels;
        }
    }

    internal override void OnRunning(bool running) => CanvasTree.Touch();
}
