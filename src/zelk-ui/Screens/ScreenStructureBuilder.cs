/*
 * Builds a tree in which the screen holds the UI, the UI the full-screen area, that the safe area
 * and that the aspect area, with the world view beside the UI. CreateContainers and
 * DestroyCurrentContainers must alternate: the properties for the screen are null between screens,
 * and a second build without a destroy throws. The overlay lies outside the screen's tree and
 * lends its canvas settings to each new screen, so OnCreated, which looks it up, must have run
 * first.
 */
namespace ZelkUI.Screens.Ui;

/// <summary>Builds and destroys the tree of containers that hold everything on a screen.</summary>
public sealed class ScreenStructureBuilder : SceneComponent
{
    public const string OVERLAY_CONTAINER = "Overlay";
    public const string SCREEN_CONTAINER = "Screen";
    public const string UI_CONTAINER = "UI";
    public const string WORLD_VIEW_CONTAINER = "WorldView";
    public const string SAFE_AREA_CONTAINER = "SafeAreaContainer";
    public const string FULL_SCREEN_AREA = "FullScreenAreaContainer";
    public const string ASPECT_SCALE_CONTAINER = "AspectScaleContainer";
    public const string ASPECT_CONTAINER = "AspectAreaContainer";

    private static readonly Vector2 _middle = new(0.5f);

    /// <summary>Stays when another screen is loaded.</summary>
    public SceneObject OverlayContainer { get; private set; } = null!;
    public SceneObject? ScreenContainer { get; private set; }
    public SceneObject? WorldViewContainer { get; private set; }
    public SceneObject? UiContainer { get; private set; }
    public SceneObject? FullScreenContainer { get; private set; }
    public SceneObject? SafeAreaContainer { get; private set; }
    public SceneObject? AspectAreaContainer { get; private set; }
    public ScreenLayout? ScreenLayout { get; private set; }

    public void CreateContainers()
    {
        if (ScreenContainer != null) throw new InvalidOperationException("Current screen not destroyed");
        ScreenContainer = NewObject(SCREEN_CONTAINER, Object, false);
        UiContainer = NewObject(UI_CONTAINER, ScreenContainer, true);
        // The canvas comes before the resizers, because SafeAreaResizer takes its reference
        // resolution from the CanvasScaler above it.
        AddCanvas(UiContainer);
        FullScreenContainer = NewObject(FULL_SCREEN_AREA, UiContainer, true);
        ((RectTransform)FullScreenContainer.Transform).Stretch();
        SafeAreaContainer = NewObject(SAFE_AREA_CONTAINER, FullScreenContainer, true);
        Centre(SafeAreaContainer, _middle);
        SafeAreaContainer.Add<SafeAreaResizer>();
        var aspectScale = NewObject(ASPECT_SCALE_CONTAINER, SafeAreaContainer, true);
        Centre(aspectScale, Vector2.Zero);
        // Must sit below the safe area: AspectRatioResizer searches its parents for the
        // SafeAreaResizer and reads its size.
        aspectScale.Add<AspectRatioResizer>();
        AspectAreaContainer = NewObject(ASPECT_CONTAINER, aspectScale, true);
        ((RectTransform)AspectAreaContainer.Transform).Stretch();
        WorldViewContainer = NewObject(WORLD_VIEW_CONTAINER, ScreenContainer, false);
        // Needs the finished containers, since its constructor fetches the canvas and casts the
        // transforms.
        ScreenLayout = new ScreenLayout(UiContainer, SafeAreaContainer, AspectAreaContainer, FullScreenContainer);
    }

    /// <summary>Destroys the screen at once, with everything that was attached to it. If there is none, nothing happens.</summary>
    public void DestroyCurrentContainers()
    {
        // Kept locally because the properties are cleared before the destruction, so code that
        // runs during it already finds no screen.
        var screen = ScreenContainer;
        (ScreenContainer, WorldViewContainer, UiContainer) = (null, null, null);
        (FullScreenContainer, SafeAreaContainer, AspectAreaContainer, ScreenLayout) = (null, null, null, null);
        DestroyNow(screen);
    }

    protected override void OnCreated() => OverlayContainer = Object.RequireChildRecursive(OVERLAY_CONTAINER, true);

    private static SceneObject NewObject(string name, SceneObject parent, bool ui)
    {
        var created = new SceneObject(name, ui);
        created.Transform.SetParent(parent.Transform, false);
        return created;
    }

    /// <summary>
    /// The anchors meet in the parent's middle, so SizeDelta is the plain size, which the resizers
    /// rely on. Equal offsets make it zero until they set it.
    /// </summary>
    private static void Centre(SceneObject container, Vector2 offsets)
    {
        var rect = (RectTransform)container.Transform;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (_middle, _middle, _middle);
        (rect.OffsetMin, rect.OffsetMax) = (offsets, offsets);
    }

    private void AddCanvas(SceneObject ui)
    {
        ui.Add<Canvas>();
        // Copied so that the screen starts with the overlay's scale; SafeAreaResizer may later
        // widen the reference resolution of the new scaler, not of the overlay's.
        var overlay = OverlayContainer.RequireComponent<CanvasScaler>();
        var scaler = ui.Add<CanvasScaler>();
        scaler.Mode = overlay.Mode;
        scaler.ReferenceResolution = overlay.ReferenceResolution;
        scaler.PixelsPerUnit = overlay.PixelsPerUnit;
        scaler.Match = overlay.Match;
        ui.Add<UiRaycaster>();
        ui.Add<CanvasRenderer>();
    }
}
