using System.Drawing;

namespace Engine;

/// <summary>Objects below this one are drawn and clickable only inside its rectangle. Canvases with their own sorting are not affected.</summary>
public sealed class ClipArea : SceneComponent
{
    /// <summary>The next clip area above this one in the tree. Set when the canvases are sorted.</summary>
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
