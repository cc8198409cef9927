using System.Drawing;
using System.Numerics;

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
            var rect = transform.Rect;
            var a = transform.ToWorld(new Vector3(rect.Left, rect.Top, 0));
            var b = transform.ToWorld(new Vector3(rect.Right, rect.Bottom, 0));
            var area = RectangleF.FromLTRB(MathF.Min(a.X, b.X), MathF.Min(a.Y, b.Y), MathF.Max(a.X, b.X), MathF.Max(a.Y, b.Y));
            return Outer is { } outer ? RectangleF.Intersect(area, outer.Pixels) : area;
        }
    }

    internal override void OnRunning(bool running) => CanvasTree.Touch();
}
