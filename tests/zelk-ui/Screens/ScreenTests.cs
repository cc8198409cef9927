/*
 * Checks the life of a screen: loading it, replacing it, failing while it is built, attaching
 * views to its containers and fitting its areas to the window. The constructor registers a
 * screen-scoped service and records screen events by name before a test runs. Tests load the
 * nested Menu controller, whose string parameter can make its start fail, then inspect Structure
 * for the containers that the load built. Screen containers exist only between a successful load
 * and the next destroy, so the layout tests load a screen first.
 */
namespace ZelkUI.Tests.Screens;

public class ScreenTests : KitFixture
{
    private readonly List<string> _events = [];

    public ScreenTests()
    {
        // Screen scope means one instance for each loaded screen, which the first test proves by
        // comparing the services of two loads.
        Container.RegisterSingleton<OfScreen>(scope: ScopeType.SCREEN);
        Screens.AddAllEventListener((GameEvent evt) => _events.Add(evt.Name));
    }

    protected override Dictionary<string, string> Content => new()
    {
        ["UI/Debug/pfSafeArea"] = """<object name="pfSafeArea"><Rect size="0 0"/><Image/></object>""",
    };

    [Fact]
    public void Each_screen_has_its_own_tree_and_services()
    {
        var menu = Screens.LoadScreen<Menu>("hello");
        Assert.Equal((typeof(Menu), "hello"), (Screens.CurrentScreenType, menu.Text));
        Assert.Equal("Menu", menu.Object.Parent!.Name);
        // Both are read before the second load, because that load destroys the first screen and
        // they are needed afterwards for comparison.
        var (service, ui) = (menu.Service, Structure.ScreenUiContainer);

        var next = Screens.LoadScreen<Menu>("again");
        // The old screen is fully destroyed before the new one reports that it is loaded.
        Assert.Equal(["screenLoaded", "screenBeforeDestroy", "screenDestroyed", "screenLoaded"], _events);
        // The locals still hold references, so this relies on the engine's own == treating a
        // destroyed object as null; Assert.Null would look at the bare reference.
        Assert.True(menu == null && ui == null);
        Assert.NotSame(service, next.Service);
        // Canvas has no controller to return, yet it still becomes the current screen type.
        Assert.Null(Screens.LoadScreen(typeof(Canvas)));
        Assert.Equal(typeof(Canvas), Screens.CurrentScreenType);
    }

    [Fact]
    public void After_a_screen_that_failed_another_can_be_loaded()
    {
        Screens.LoadScreen<Menu>("first");
        // Root names are taken before the failing load, so anything left at the top level by the
        // half-built screen would show as a difference.
        var before = Roots;
        Assert.Throws<InvalidOperationException>(() => Screens.LoadScreen<Menu>("fail"));
        Assert.Null(Structure.ScreenUiContainer);
        Assert.Equal(before, Roots);
        Assert.Equal("sound", Screens.LoadScreen<Menu>("sound").Text);
    }

    [Fact]
    public void After_a_restart_screens_load_again()
    {
        Screens.LoadScreen<Menu>("first");
        Structure.DestroyScreen();
        Assert.True(Structure is { ScreenLayout: null, ScreenWorldViewContainer: null });
        Assert.Equal("second", Screens.LoadScreen<Menu>("second").Text);
    }

    [Fact]
    public void Views_are_sorted_by_depth_and_the_last_attached_is_in_front()
    {
        Screens.LoadScreen<Menu>("x");
        // A larger depth lies further back, and equal depths keep the order of attaching, so
        // "second" follows "first". The view "own" brings a depth of 10, which wins over the 100
        // passed in and puts it between 100 and 5.
        Attach("own", 100, 10);
        Attach("back", 200);
        Attach("first", 100);
        Attach("second", 100);
        Attach("front", 5);
        Assert.Equal(["back", "AspectScaleContainer", "first", "second", "own", "front"],
            Scenes.FindFirst<SafeAreaResizer>()!.Object.Children.Select(child => child.Name));
        var free = new SceneObject("free");
        // NONE leaves the object without a parent, WORLD parents it without adding a UIDepth, and
        // a value outside the enum throws.
        Structure.AttachTo(ContainerType.NONE, free, 1);
        Assert.Null(free.Parent);
        Structure.AttachTo(ContainerType.WORLD, free, 1);
        Assert.Equal(("WorldView", null), (free.Parent!.Name, free.Get<UIDepth>()));
        Assert.Throws<ArgumentOutOfRangeException>("container", () => Structure.AttachTo((ContainerType)9, free, 1));
    }

    [Fact]
    public void A_view_with_a_canvas_fills_the_screen()
    {
        Screens.LoadScreen<Menu>("x");
        var view = new SceneObject("view", true);
        view.Add<Canvas>();
        Structure.AttachToFullScreen(view, 1);
        Assert.Equal(new Vector2(1920, 1080), ((RectTransform)view.Transform).Size);
    }

    // The aspect area keeps the reference shape; the safe area is the whole window.
    [Theory]
    [InlineData(1280, 720, 1920, 1080, 1920, 1080)]
    [InlineData(3440, 1440, 2580, 1080, 1920, 1080)]
    [InlineData(1024, 768, 1920, 1440, 1920, 1440)]
    [InlineData(600, 1200, 1920, 3840, 1920, 1080)]
    public void Areas_follow_the_window(int width, int height, float safeWidth, float safeHeight, float aspectWidth, float aspectHeight)
    {
        Screens.LoadScreen<Menu>("x");
        var layout = Structure.ScreenLayout!;
        (Hands.Window.Width, Hands.Window.Height) = (width, height);
        // Sizes are in canvas units, not pixels. For 3440x1440 the scale is 1440 / 1080 = 1.333,
        // so the width is 3440 / 1.333 = 2580 and each side offset is (2580 - 1920) / 2 = 330. For
        // 600x1200 the scale is 600 / 1920 = 0.3125, which gives a height of 3840.
        Frames(2);
        Near(new Vector2(safeWidth, safeHeight), layout.ScreenSize);
        Near(new Vector2(safeWidth, safeHeight), layout.SafeAreaScreenSize);
        Near(new Vector2(aspectWidth, aspectHeight), layout.AspectAreaScreenSize);
        // The vertical offset is dropped from the comparison; only the horizontal one is checked.
        Near(new Vector2((safeWidth - aspectWidth) / 2, 0), layout.AspectAreaScreenOffset with { Y = 0 });
        Near(new Vector2((safeWidth - aspectWidth) / 2, 0), layout.AspectAreaScreenOffsetRight);
        Near(new Vector2(width, height), new Vector2(layout.FullScreenRect.Width, layout.FullScreenRect.Height));
        Assert.Equal(Scenes.Find("Overlay")!.Get<Canvas>()!.ScaleFactor, Structure.ScreenUiContainer!.Get<Canvas>()!.ScaleFactor, 4);
    }

    [Fact]
    public void Developers_can_see_the_safe_area()
    {
        Screens.LoadScreen<Menu>("x");
        new SceneObject("debugger").Add<SafeAreaDebugger>();
        Strike(Key.LeftShift);
        Strike(Key.LeftControl);
        var area = (RectTransform)Structure.ScreenUiContainer!.Children.Single(child => child.Name == "pfSafeArea").Transform;
        // The area is nine tenths of the screen on both axes, 1728 by 972.
        Near(new Vector2(1920, 1080) * 0.9f, area.Size);
        Strike(Key.LeftControl);
        Assert.True(area == null);
    }

    /// <summary>
    /// Holds the modifier and Space together for one frame, then releases both so that the next
    /// strike counts as a new press, and runs five frames for the result to appear.
    /// </summary>
    private void Strike(Key with)
    {
        Hands.Press(with);
        Hands.Press(Key.Space);
        Host.Frame();
        Hands.Release(with);
        Hands.Release(Key.Space);
        Frames(5);
    }

    /// <summary>
    /// The tolerance is on the distance between the points, not on each axis, and absorbs rounding
    /// from the canvas scale.
    /// </summary>
    private static void Near(Vector2 expected, Vector2 actual) =>
        Assert.True(Vector2.Distance(expected, actual) < 0.5f, $"{actual} in place of {expected}");

    /// <summary>
    /// A depth of the view's own has to be on it before it is attached, since attaching is what
    /// sorts it among its siblings.
    /// </summary>
    private void Attach(string name, int depth, int? ownDepth = null)
    {
        var view = new SceneObject(name, true);
        if (ownDepth is { } own) view.Add<UIDepth>().Depth = own;
        Structure.AttachToSafeArea(view, depth);
    }

    private sealed class OfScreen;

    [UIController("Menu")]
    private sealed class Menu : SceneComponent
    {
        [Inject] public OfScreen Service = null!;

        public string Text { get; private set; } = "";

        /// <summary>
        /// Receives the string given to LoadScreen; "fail" throws in the middle of building the
        /// screen.
        /// </summary>
        [UICreated]
        private void Init(string text) => Text = text == "fail" ? throw new InvalidOperationException("no") : text;
    }
}
