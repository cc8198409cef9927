/*
 * Checks a tab bar in which a group keeps one tab selected and shows that tab's page. The
 * constructor builds the bar from a template but runs no frame, so the group has not started and a
 * test can act on it before or after its first frame. Selections are recorded through a listener,
 * while the visible page and the animator flags are read back from the scene as strings of names.
 */
namespace ZelkUI.Tests.Tabs;

public class TabTests : KitFixture
{
    private readonly SceneObject _bar;
    private readonly TabGroup _group;
    private readonly List<string> _selected = [];

    public TabTests()
    {
        _bar = Assets.Get<Template>("Embeded/pfTabs")!.Create();
        _group = _bar.InChildren<TabGroup>()!;
        _group.AddTabSelectListener(tab => _selected.Add(tab.Name));
    }

    /// <summary>
    /// The animator has one state and no transitions, because the tests read only the flags that
    /// tabs set on it. The tabs are 180 wide and 200 apart, so they do not overlap and a click hits
    /// just one.
    /// </summary>
    protected override Dictionary<string, string> Content => new()
    {
        ["acTab.animator.xml"] = """
            <animator start="normal">
              <param name="Highlighted" kind="bool"/><param name="Pressed" kind="bool"/><param name="Disabled" kind="bool"/>
              <state name="normal"/>
            </animator>
            """,
        ["pfTabs"] = $"""
            <object name="Tabs">
              <Rect size="600 400"/><Canvas/><UiRaycaster/><TabGroup/>
              {Tab("A", -200)}{Tab("B", 0)}{Tab("C", 200)}
              <object name="PageA"><Rect/></object><object name="PageB"><Rect/></object><object name="PageC"><Rect/></object>
            </object>
            """,
    };

    [Fact]
    public void The_first_tab_is_selected_at_the_start_and_clicks_change_the_page()
    {
        // The first frame starts the group, which selects the first tab since nothing else was
        // chosen.
        Frames(1);
        Assert.Equal(["A"], _selected);
        Assert.Equal("PageA", Pages);
        Click(Tab("C"));
        Assert.Equal(["A", "C"], _selected);
        Assert.Equal("PageC", Pages);
        Assert.Equal("C", Pressed);

        _group.Disabled = true;
        var clicks = 0;
        // A disabled group ignores the choice, but the tab still raises its own pointer event; the
        // count of 1 proves that the click did arrive.
        Tab("B").Get<TabElement>()!.OnPointerUpEvent.Add(() => clicks++);
        Click(Tab("B"));
        Assert.Equal((1, "PageC"), (clicks, Pages));
        _group.Disabled = false;

        // Enter on the selected object works as a click on it.
        UiInput.Selected = Tab("B");
        Hands.Press(Key.Enter);
        Frames(1);
        Assert.Equal("PageB", Pages);
    }

    [Fact]
    public void A_tab_chosen_before_the_group_starts_is_selected_at_its_start()
    {
        // An object outside the bar has the same name as a tab.
        _ = new SceneObject("B");
        // Choices made before the start are held back and the last one wins, so the listener hears
        // only of "B". Adding by index is refused until the group has started.
        _group.ToggleTab(Tab("C"));
        _group.ToggleTabByName("B");
        Assert.Throws<InvalidOperationException>(() => _group.AddTabByIndex(Tab("A"), 0));
        Frames(1);
        Assert.Equal(["B"], _selected);
    }

    [Fact]
    public void Tabs_can_be_added_and_removed()
    {
        var added = New("New");
        // The request to select the new tab replaces the default choice of "A". It is added before
        // the start but still comes after the template's tabs, at index 3.
        _group.AddTab(added, true);
        Frames(1);
        Assert.Equal(["New"], _selected);
        Assert.Equal(3, _group.FindTabIndex(added.Get<TabElement>()!));
        // Adding a tab that the group already has moves it and does not list it twice.
        _group.AddTabByIndex(added, 0);
        Assert.Equal(["New", "A", "B", "C"], _group.TabItems.Select(tab => tab.Name));

        _group.ToggleTabByName("nobody");
        _group.RemoveTab("B");
        Assert.Equal(["New", "New"], _selected);
        _group.ToggleTab(new SceneObject("Foreign"));
        // The added tab has neither a page nor an animator, so with no template tab selected both
        // strings must be empty.
        Assert.Equal(("", ""), (Pages, Pressed));
        _group.RemoveAllTabs();
        Assert.Null(_group.Selected);
        Assert.Equal("Incorrect tab element", Assert.Throws<NullReferenceException>(() => _group.AddTab(new SceneObject("X"), true)).Message);
    }

    [Fact]
    public void A_hidden_tab_shows_its_state_when_it_appears()
    {
        Frames(1);
        _bar.Active = false;
        // The choice is made while the bar is inactive, so the animators keep the old flags until
        // the bar is shown again.
        _group.ToggleTabByName("B");
        Assert.Equal("A", Pressed);
        _bar.Active = true;
        Assert.Equal("B", Pressed);
    }

    [Fact]
    public void A_press_that_turns_into_a_drag_selects_nothing()
    {
        Frames(1);
        var (tab, e) = (Tab("B").Get<TabElement>()!, new PointerEvent());
        tab.OnPointerEnter(e);
        tab.OnPointerDown(e);
        Assert.True(Flag("B", "Highlighted"));
        // The drag flag is set between press and release. The release then clears the highlight
        // but leaves the selected page alone.
        e.Dragging = true;
        tab.OnPointerUp(e);
        Assert.Equal((false, "PageA"), (Flag("B", "Highlighted"), Pages));
    }

    /// <summary>
    /// The content and animator attributes refer to objects by name, so tab "A" is tied to "PageA"
    /// and to its own animator.
    /// </summary>
    private static string Tab(string name, int x) => $"""
        <object name="{name}"><Rect position="{x} 100" size="180 60"/><Image/>
          <Animator controller="Embeded/acTab"/><TabElement content="Page{name}" animator="{name}"/></object>
        """;

    private SceneObject New(string name)
    {
        var tab = new SceneObject(name, true);
        tab.Add<TabElement>();
        return tab;
    }

    private SceneObject Tab(string name) => _bar.Children.First(child => child.Name == name);

    private string Pages => string.Join(' ', _bar.Children.Where(child => child.Active && child.Name.StartsWith("Page")).Select(child => child.Name));

    private string Pressed => string.Join(' ', _bar.Children.Where(child => child.Get<TabElement>() != null && Flag(child.Name, "Pressed")).Select(child => child.Name));

    /// <summary>
    /// A tab without an animator reads as false, which lets Pressed pass over tabs made by New.
    /// </summary>
    private bool Flag(string tab, string name) => Tab(tab).Get<Animator>() is { } animator && animator.GetBool(Animator.Hash(name));
}
