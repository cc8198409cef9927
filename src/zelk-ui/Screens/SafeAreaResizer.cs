using System.Drawing;

namespace ZelkUI.Screens.Ui;

/// <summary>
/// Fits its container to the safe area, the part of the window that the device doesn't cover. In windows that are wider than
/// the reference resolution it also widens the canvas, so that the height keeps its units.
/// </summary>
public sealed class SafeAreaResizer : SceneComponent
{
    private CanvasScaler _scaler = null!;
    private RectTransform _safeAreaRectTransform = null!;
    private Orientation _orientation;
    private Vector2 _resolution;
    private RectangleF _safeArea;

    /// <summary>The reference resolution of the canvas before it was widened.</summary>
    public Vector2 ReferenceResolution { get; set; }

    public Orientation ScreenOrientation => Display.Width > Display.Height ? Orientation.Landscape : Orientation.Portrait;

    /// <summary>In window pixels. Covered strips along the long sides are ignored.</summary>
    public RectangleF GetSafeArea()
    {
        var free = Display.SafeArea;
        return ScreenOrientation == Orientation.Landscape
            ? free with { Y = 0, Height = Display.Height }
            : free with { X = 0, Width = Display.Width };
    }

    protected override void OnCreated()
    {
        _scaler = Object.InParents<CanvasScaler>()!;
        _safeAreaRectTransform = (RectTransform)Transform;
        ReferenceResolution = _scaler.ReferenceResolution;
        ApplySafeArea();
    }

    protected override void OnUpdate()
    {
        if (IsScreenParamsChanged()) ApplySafeArea();
    }

    private void ApplySafeArea()
    {
        (_orientation, _resolution, _safeArea) = (ScreenOrientation, new Vector2(Display.Width, Display.Height), GetSafeArea());
        _scaler.ReferenceResolution = GetReferenceResolution();
        var unitsPerPixel = _scaler.ReferenceResolution.X / Display.Width;
        _safeAreaRectTransform.SizeDelta = new Vector2(_safeArea.Width * unitsPerPixel,
            MathF.Max(_scaler.ReferenceResolution.Y, _safeArea.Height * unitsPerPixel));
        _safeAreaRectTransform.AnchoredPosition = GetSafeAreaOffset() * unitsPerPixel;
    }

    private Vector2 GetReferenceResolution()
    {
        var aspect = (float)Display.Width / Display.Height;
        return aspect < ReferenceResolution.X / ReferenceResolution.Y
            ? ReferenceResolution
            : ReferenceResolution with { X = ReferenceResolution.Y * aspect };
    }

    /// <summary>How far the area's centre lies from that of the window, in pixels.</summary>
    private Vector2 GetSafeAreaOffset() => _orientation == Orientation.Portrait
        ? new Vector2(0, _safeArea.Height * 0.5f + _safeArea.Y - Display.Height * 0.5f)
        : new Vector2(_safeArea.Width * 0.5f + _safeArea.X - Display.Width * 0.5f, 0);

    private bool IsScreenParamsChanged() => _orientation != ScreenOrientation
        || !MathUtils.IsFloatEquals(_resolution.X, Display.Width)
        || !MathUtils.IsFloatEquals(_resolution.Y, Display.Height)
        || _safeArea != GetSafeArea();
}
