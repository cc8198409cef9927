using System.Drawing;

namespace ZelkUI.Screens.Ui;

/// <summary>The sizes and places of a screen's areas in canvas units. They are worked out whenever they are read.</summary>
public sealed class ScreenLayout(SceneObject ui, SceneObject safeArea, SceneObject aspectArea, SceneObject fullScreen)
{
    private readonly Canvas _mainCanvas = ui.Get<Canvas>()!;
    private readonly RectTransform _safeAreaContainer = (RectTransform)safeArea.Transform;
    private readonly RectTransform _aspectAreaContainer = (RectTransform)aspectArea.Transform;
    private readonly RectTransform _fullScreenContainer = (RectTransform)fullScreen.Transform;

    public Vector2 ScreenSize => new Vector2(_mainCanvas.PixelRect.Width, _mainCanvas.PixelRect.Height) / _mainCanvas.ScaleFactor;
    public Vector2 SafeAreaScreenSize => _safeAreaContainer.Size;
    public Vector2 AspectAreaScreenSize => _aspectAreaContainer.Size;
    public Vector2 SafeAreaScreenOffset => Offset(_safeAreaContainer);
    public Vector2 AspectAreaScreenOffset => Offset(_aspectAreaContainer);
    public Vector2 SafeAreaScreenOffsetRight => OffsetRight(_safeAreaContainer);
    public Vector2 AspectAreaScreenOffsetRight => OffsetRight(_aspectAreaContainer);

    /// <summary>In window pixels.</summary>
    public RectangleF FullScreenRect => Bounds(_fullScreenContainer);

    private static RectangleF Bounds(RectTransform area)
    {
        var corners = new Vector3[4];
        area.Corners(corners);
        return RectangleF.FromLTRB(corners.Min(c => c.X), corners.Min(c => c.Y), corners.Max(c => c.X), corners.Max(c => c.Y));
    }

    /// <summary>X is the free width to the left of the area, y the free height above and below it together.</summary>
    private Vector2 Offset(RectTransform area) =>
        new Vector2(Bounds(area).X - FullScreenRect.X, ScreenSize.Y - area.Size.Y) / _mainCanvas.ScaleFactor;

    private Vector2 OffsetRight(RectTransform area) => new(ScreenSize.X - area.Size.X - Offset(area).X, 0);
}
