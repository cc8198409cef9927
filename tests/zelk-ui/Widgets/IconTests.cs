/*
 * Checks that widgets showing loaded pictures stay right when loads finish late or out of order.
 * The test class is itself the data source: each request is stored with its callback, and the test
 * answers by index whenever it likes. The constructor hands this source to the page's widgets
 * before their first frame.
 */
namespace ZelkUI.Tests.Widgets;

public class IconTests : KitFixture, IResourceDataSource
{
    /// <summary>
    /// Grows in the order of requests, so an index names a particular request.
    /// </summary>
    private readonly List<(string Name, Action<object?> OnLoad)> _loads = [];
    private readonly SceneObject _page;

    public IconTests()
    {
        _page = Assets.Get<Template>("Embeded/pfPage")!.Create();
        foreach (var part in _page.AllInChildren<IResourceDataSourceProvider>()) part.DataSource = this;
        Frames(1);
    }

    protected override Dictionary<string, string> Content => new()
    {
        ["pfPage"] = """
            <object name="Page">
              <Rect/>
              <object name="Icon"><Rect/><Image/><IconElement image="Icon"/></object>
              <object name="List"><Rect/><Image/><Dropdown/><AdvancedDropDown dropdown="List" arrowExpand="List/Arrow"/>
                <object name="Arrow"><Rect/></object></object>
            </object>
            """,
    };

    private static readonly Sprite _a = new(new Texture(1, 1)), _b = new(new Texture(1, 1));

    /// <summary>
    /// The callback is wrapped to take an object so that requests for different asset types fit in
    /// one list; null passes through the cast and stands for a failed load.
    /// </summary>
    void IResourceDataSource.LoadData<T>(string name, Action<T?> onLoad) where T : class => _loads.Add((name, asset => onLoad((T?)asset)));

    [Fact]
    public void The_icon_requested_last_is_shown_whichever_is_loaded_first()
    {
        var icon = _page.InChildren<IconElement>()!;
        var image = icon.Object.Get<Image>()!;
        (icon.Icon, icon.Icon, icon.ImageColor) = ("a", "b", Rgba.Black);
        // Request 0 was overtaken by "b", so its answer changes nothing. The requested colour also
        // waits until the right picture arrives.
        _loads[0].OnLoad(_a);
        Assert.Equal((null, Rgba.White), (image.OverrideSprite, image.Color));
        _loads[1].OnLoad(_b);
        Assert.Equal((_b, Rgba.Black), (image.OverrideSprite, image.Color));

        icon.Icon = "a";
        // An empty name clears the icon without making a request, so the next "a" is request 3.
        // The answer to request 2 comes too late to be shown.
        icon.Icon = "";
        _loads[2].OnLoad(_a);
        Assert.Null(image.OverrideSprite);

        icon.Icon = "a";
        EngineObject.DestroyNow(icon.Object);
        // An answer for a destroyed icon has to pass without an exception.
        _loads[3].OnLoad(_a);
    }

    [Fact]
    public void A_dropdown_pairs_labels_with_icons_in_whatever_order_they_come()
    {
        var list = _page.InChildren<AdvancedDropDown>()!;
        var dropdown = list.Object.Get<Dropdown>()!;
        list.SetOptions(new Dictionary<string, string> { ["old"] = "old" });
        list.SetOptions(new Dictionary<string, string> { ["English"] = "en", ["Lost"] = "lost", ["Deutsch"] = "de" });
        // Request 0 belongs to the replaced options, and 1 to 3 are "en", "lost" and "de". The
        // answers come as 3, 0, 2, 1, yet each picture joins its own label; the stale one is
        // dropped, and the null leaves "Lost" without an icon.
        foreach (var (at, icon) in new[] { (3, _b), (0, _a), (2, null), (1, _a) }) _loads[at].OnLoad(icon);
        Assert.Equal([new Option("English", _a), new Option("Lost"), new Option("Deutsch", _b)], dropdown.Options);

        var chosen = new List<int>();
        list.OnValueChanged += chosen.Add;
        (list.SelectedIndex, list.SelectedIndex) = (2, 2);
        // The index was set to 2 twice, but only the real change is reported.
        Assert.Equal([2], chosen);
        list.SetOptions(["one", "two"]);
        // Options made from pictures alone have no label and replace the earlier text options
        // entirely.
        list.SetOptions([_a]);
        Assert.Equal([new Option(null, _a)], dropdown.Options);
    }

    [Fact]
    public void A_single_arrow_turns_over_while_the_list_is_open()
    {
        var list = _page.InChildren<AdvancedDropDown>()!;
        var arrow = list.Object.Children[0].Transform;
        list.SetOptions(["one", "two"]);
        list.Object.Get<Dropdown>()!.Open();
        Frames(1);
        // The arrow's own up direction now points down, so its Y is -1; closing the list brings
        // back the identity rotation.
        Assert.Equal(-1, Vector3.Transform(Vector3.UnitY, arrow.LocalRotation).Y, 0.001f);
        list.Object.Get<Dropdown>()!.Close();
        Frames(1);
        Assert.True(arrow.LocalRotation.IsIdentity);
    }
}
