/*
 * Creates a screen by building its containers and then attaching the screen's controller to the
 * outermost one, and places views in those containers. AttachTo picks a method by container type;
 * all types but NONE and WORLD end in Attach, which sets the parent, stretches if asked, supplies
 * a missing UIDepth and sorts the siblings. The containers belong to the builder and, except for
 * the overlay, exist only between CreateScreen and DestroyScreen, so attaching to one without a
 * screen throws.
 */
namespace ZelkUI.Screens.Service;

/// <summary>Owns the current screen's tree and attaches views to its containers.</summary>
public sealed class ScreenStructureManager : SceneComponent
{
    public const int DEFAULT_DEPTH = 100;
    public const string SCREEN_STRUCTURE_MANAGER_CONTAINER = "ScreenStructure";

    [Inject] private UIService _uiService = null!;
    private ScreenStructureBuilder _screenStructureBuilder = null!;

    public SceneObject? ScreenUiContainer => _screenStructureBuilder.UiContainer;
    public SceneObject? ScreenWorldViewContainer => _screenStructureBuilder.WorldViewContainer;
    public ScreenLayout? ScreenLayout => _screenStructureBuilder.ScreenLayout;

    /// <summary>Returns null when the class is not an interface controller.</summary>
    public SceneComponent? CreateScreen(Type screenType, params object?[]? initParams)
    {
        _screenStructureBuilder.CreateContainers();
        // Renames the object that OnCreated finds by the name ScreenStructure, so that search has
        // to come before the first screen.
        _screenStructureBuilder.Object.Name = screenType.Name;
        return _uiService.AttachController(screenType, _screenStructureBuilder.ScreenContainer!, initParams);
    }

    public T CreateScreen<T>(params object?[]? initParams) where T : SceneComponent => (T)CreateScreen(typeof(T), initParams)!;

    public void DestroyScreen() => _screenStructureBuilder.DestroyCurrentContainers();

    /// <summary>The depth is used only for targets without a <see cref="UIDepth"/> of their own.</summary>
    public void AttachTo(ContainerType container, SceneObject target, int depth)
    {
        switch (container)
        {
            // The view keeps the parent it has.
            case ContainerType.NONE: break;
            case ContainerType.SAFE_AREA: AttachToSafeArea(target, depth); break;
            case ContainerType.FULL_SCREEN: AttachToFullScreen(target, depth); break;
            case ContainerType.ASPECT_AREA: AttachToAspect21Screen(target, depth); break;
            case ContainerType.OVERLAY: AttachToOverlay(target, depth); break;
            case ContainerType.WORLD: AttachToWorld(target, depth); break;
            default: throw new ArgumentOutOfRangeException(nameof(container), container, null);
        }
    }

    public void AttachToSafeArea(SceneObject target, int depth) => Attach(target, _screenStructureBuilder.SafeAreaContainer, depth);

    public void AttachToFullScreen(SceneObject target, int depth) =>
        Attach(target, _screenStructureBuilder.FullScreenContainer, depth, stretch: true);

    public void AttachToAspect21Screen(SceneObject target, int depth) =>
        Attach(target, _screenStructureBuilder.AspectAreaContainer, depth);

    public void AttachToOverlay(SceneObject target, int depth) =>
        Attach(target, _screenStructureBuilder.OverlayContainer, depth, stretch: true);

    /// <summary>
    /// World objects get no UIDepth and are not sorted, so the depth is ignored.
    /// </summary>
    public void AttachToWorld(SceneObject target, int depth) => SetParent(target, ScreenWorldViewContainer);

    protected override void OnCreated()
    {
        this.Inject();
        var structure = Scenes.Find(SCREEN_STRUCTURE_MANAGER_CONTAINER)
            ?? throw new InvalidOperationException($"The scene has no {SCREEN_STRUCTURE_MANAGER_CONTAINER}");
        _screenStructureBuilder = structure.Add<ScreenStructureBuilder>();
    }

    private static void SetParent(SceneObject target, SceneObject? container) => target.Transform.SetParent(
        (container ?? throw new InvalidOperationException($"No screen to attach '{target.Name}' to")).Transform, false);

    private static void Attach(SceneObject target, SceneObject? container, int depth, bool stretch = false)
    {
        SetParent(target, container);
        // Only a view with a canvas of its own is stretched; others keep their anchors and
        // offsets.
        if (stretch && target.Get<Canvas>() != null) Stretch((RectTransform)target.Transform);
        // Has to precede Sort, which would otherwise place the new view by DEFAULT_DEPTH instead
        // of the given depth.
        if (target.Get<UIDepth>() == null) target.Add<UIDepth>().Depth = depth;
        Sort(container!);
    }

    private static void Stretch(RectTransform target)
    {
        (target.AnchorMin, target.AnchorMax) = (Vector2.Zero, Vector2.One);
        (target.OffsetMin, target.OffsetMax) = (Vector2.Zero, Vector2.Zero);
        target.RebuildNow();
    }

    /// <summary>Of several children with the same depth, the one attached last is in front.</summary>
    private static void Sort(SceneObject container)
    {
        // Sibling 0 is furthest back. Nested containers have no UIDepth and count as 100: in the
        // full-screen area, a view of depth 200 goes behind the safe area and one of depth 50 in
        // front of it. OrderByDescending is stable, so equal depths keep their order. Filling from
        // 0 upwards doesn't disturb the places already set, and places that are right are not
        // written.
        var sorted = container.Children.OrderByDescending(child => child.Get<UIDepth>()?.Depth ?? DEFAULT_DEPTH).ToArray();
        for (var i = 0; i < sorted.Length; i++)
            if (sorted[i].Transform.SiblingIndex != i)
                sorted[i].Transform.SiblingIndex = i;
    }
}
