/*
 * Trims the long side of the safe area's rectangle, the width in landscape or the height in
 * portrait, to what the reference proportions allow; the other side keeps its full size. OnCreated
 * finds the SafeAreaResizer above it and applies the size once. OnUpdate compares the remembered
 * orientation, window and safe area with the present ones and applies it again when one differs.
 */
using System.Drawing;

namespace ZelkUI.Screens.Ui;

/// <summary>Fits a rectangle with the proportions of the reference resolution into the safe area.</summary>
public sealed class AspectRatioResizer : SceneComponent
{
    private SafeAreaResizer _safeAreaResizer = null!;
    private RectTransform _aspectRatioRectTransform = null!;
    private Orientation _lastOrientation;
    private Vector2 _lastResolution;
    private RectangleF _lastSafeArea;

    protected override void OnCreated()
    {
        _safeAreaResizer = Object.InParents<SafeAreaResizer>()!;
        _aspectRatioRectTransform = (RectTransform)Transform;
        ApplyAspectArea();
    }

    protected override void OnUpdate()
    {
        if (IsScreenParamsChanged()) ApplyAspectArea();
    }

    private void ApplyAspectArea()
    {
        _lastOrientation = _safeAreaResizer.ScreenOrientation;
        _lastResolution = new Vector2(Display.Width, Display.Height);
        _lastSafeArea = _safeAreaResizer.GetSafeArea();
        var safe = ((RectTransform)_safeAreaResizer.Transform).SizeDelta;
        // With a 1920 x 1080 reference the ratio is 1.78, so a landscape safe area of 2400 x 1080
        // units becomes 1920 x 1080, while 1600 x 1080 stays as it is.
        var aspect = _safeAreaResizer.ReferenceResolution.X / _safeAreaResizer.ReferenceResolution.Y;
        _aspectRatioRectTransform.SizeDelta = _lastOrientation == Orientation.Landscape
            ? safe with { X = MathF.Min(safe.X, safe.Y * aspect) }
            : safe with { Y = MathF.Min(safe.Y, safe.X / aspect) };
    }

    private bool IsScreenParamsChanged() => _lastOrientation != _safeAreaResizer.ScreenOrientation
        || !MathUtils.IsFloatEquals(_lastResolution.X, Display.Width)
        || !MathUtils.IsFloatEquals(_lastResolution.Y, Display.Height)
        || _lastSafeArea != _safeAreaResizer.GetSafeArea();
}
