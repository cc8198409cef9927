/*
 * Checks how views are created from templates: singly, in lists, without a controller, or around
 * objects made by code. Requests are asynchronous while a template loads, so tests either run the
 * host until callbacks arrive or wait for a result and read its value or error. The constructor
 * records the start and end of loading, which lets tests check that the two stay paired. The
 * failure tests also compare the scene's root names to prove that refused or cancelled views leave
 * no objects.
 */
namespace ZelkUI.Tests.Service;

public class UIServiceTests : KitFixture
{
    private readonly List<string> _events = [];

    public UIServiceTests()
    {
        Ui.AddListener(UILoadEvent.LOADING_STARTED, (GameEvent _) => _events.Add("start"));
        Ui.AddListener(UILoadEvent.LOADING_FINISHED, (GameEvent _) => _events.Add("end"));
    }

    protected override Dictionary<string, string> Content => new()
    {
        ["pfItem"] = """<object name="pfItem"><Rect size="10 10"/></object>""",
    };

    [Fact]
    public void Views_requested_while_their_template_loads_get_their_own_parameters()
    {
        var texts = new List<string>();
        // Both requests are made before the template has arrived. They share one load, as the
        // single log line below shows, but each keeps its own parameter. Loading is already false
        // when the first callback runs.
        Ui.Create<Item>(UiModel.Create<Item>("first")).Then(item => { texts.Add(item.Text + Ui.Loading); });
        Ui.Create<Item>(UiModel.Create<Item>("second")).Then(item => { texts.Add(item.Text); });
        Assert.True(Ui.Loading);
        Assert.True(Host.RunUntil(() => texts.Count == 2, 1));
        Assert.Equal(["firstFalse", "second"], texts);
        Assert.Single(LogLines.Texts, line => line.Contains("Will load resource"));

        // The template is loaded by now, so the callback runs before Create returns and the result
        // can be checked without running a frame.
        Ui.Create<Item>(UiModel.Create<Item>("third").Name("Third")).Then(item => { texts.Add(item.Text + item.Name); });
        Assert.Equal("thirdThird", texts[^1]);
    }

    [Fact]
    public void A_list_gives_its_views_in_order_and_says_when_all_are_there()
    {
        var calls = new List<string>();
        var box = new SceneObject("Box", true);
        // Each number passes through the converter and the name function: 7 becomes the parameter
        // "#7", which Init stores as Text, and the name "Item7". The item callback then gets the
        // view, its index 0 and the raw 7.
        Ui.Create(UiCollectionModel.Create<Item>(new[] { 7, 8, 9 })
            .ControllerParamConverter<int>(number => ["#" + number])
            .Container(box)
            .Name<int>(number => "Item" + number)
            .LoadItemCallback<Item, int>((item, index, number) => calls.Add($"{item.Name} {item.Text} {index} {number}"))
            .LoadAllCallback(() => calls.Add("all")));
        Assert.True(Host.RunUntil(() => calls.Contains("all"), 1));
        Assert.Equal(["Item7 #7 0 7", "Item8 #8 1 8", "Item9 #9 2 9", "all"], calls);
        Assert.Equal(["Item7", "Item8", "Item9"], box.Children.Select(child => child.Name));
        // Three items give four pairs of events, and no end comes before the last start.
        Assert.Equal(["start", "start", "start", "start", "end", "end", "end", "end"], _events);

        _events.Clear();
        var done = false;
        // A null collection counts as an empty one: it completes before Create returns and raises
        // no loading events.
        Ui.Create(UiCollectionModel.Create<Item>(null)).Then(() => { done = true; });
        Assert.True(done);
        Assert.Empty(_events);
    }

    [Fact]
    public void Views_without_a_controller_come_in_lists_too()
    {
        var calls = new List<string>();
        Ui.CreateCollectionWithoutController("pfItem@embeded", ["a", "b"],
            (view, item) => calls.Add($"{view!.Name} {item.Index} {item.Param}"), () => calls.Add("all"));
        Assert.True(Host.RunUntil(() => calls.Contains("all"), 1));
        Assert.Equal(["pfItem 0 a", "pfItem 1 b", "all"], calls);
        _events.Clear();
        // With nothing to create, the final callback still runs, and does so before the call
        // returns.
        Ui.CreateCollectionWithoutController<int>("pfItem@embeded", [], (_, _) => { }, () => calls.Add("none"));
        Assert.Equal("none", calls[^1]);
        Assert.Empty(_events);
    }

    [Fact]
    public void A_view_that_fails_at_its_start_leaves_nothing_behind_and_does_not_stop_others()
    {
        var roots = Roots;
        // Both requests are pending on the same template when the first one's Init throws, so the
        // second shows that the error stays with its own request.
        var (failed, sound) = (Ui.Create<Item>(UiModel.Create<Item>("fail")), Ui.Create<Item>(UiModel.Create<Item>("sound")));
        Assert.Equal("no", Wait(failed).Error!.Message);
        var item = Wait(sound).Value!;
        Assert.Equal("sound", item.Text);
        // Only the sound view is added to the roots; the failed one was removed although its
        // object had been created.
        Assert.Equal([.. roots, "pfItem"], Roots);
    }

    [Fact]
    public void A_view_without_a_template_is_refused()
    {
        // The second request comes while the first is still pending, so both have to be told of
        // the missing template.
        var (first, second) = (Ui.Create(UiModel.Create<Lost>()), Ui.Create(UiModel.Create<Lost>()));
        Assert.IsType<InvalidOperationException>(Wait(first).Error);
        Assert.IsType<InvalidOperationException>(Wait(second).Error);
        // Without a controller a missing template is not an error: the result is a pair of nulls.
        Assert.Equal((null, null), Wait(Ui.CreateWithoutController("pfLost@embeded")));
        Assert.False(Ui.Loading);
    }

    [Fact]
    public void A_view_whose_container_is_gone_is_cancelled()
    {
        var (roots, box) = (Roots, new SceneObject("Box", true));
        var view = Ui.Create(UiModel.Create<Item>("late").Container(box));
        // Done ends the chain without an error handler; the log check below requires that a
        // cancellation is still not logged as an error.
        view.Done();
        // The box goes while the template is still loading, so the loss is noticed only when the
        // load completes.
        EngineObject.DestroyNow(box);
        var error = Assert.IsType<UICreateCanceledException>(Wait(view).Error);
        Assert.Equal("Target container '' destroyed at load item 'Item' complete", error.Message);
        Assert.DoesNotContain(LogLines.Texts, line => line.StartsWith("Error"));
        // A cancelled view still closes its loading pair.
        Assert.Equal(["start", "end"], _events);
        Assert.Equal(roots, Roots);
    }

    [Fact]
    public void A_view_for_a_screen_that_is_not_there_is_refused()
    {
        var roots = Roots;
        // No screen has been loaded in this test, so there is no safe area. The refusal arrives as
        // the error of the request, not as an exception from Create.
        Assert.Equal("No screen to attach 'pfItem' to", Wait(Ui.Create(UiModel.Create<Item>("x").Container(ContainerType.SAFE_AREA))).Error!.Message);
        Assert.Equal(roots, Roots);
    }

    [Fact]
    public void A_view_requested_by_one_screen_does_not_appear_in_the_next()
    {
        Screens.LoadScreen<Screen>();
        // All three are still pending when the screen changes. The views for the safe area and for
        // no container at all belong to the old screen and are cancelled; the one for the overlay
        // outlives it.
        var panel = Ui.Create(UiModel.Create<Item>("panel").Container(ContainerType.SAFE_AREA));
        var free = Ui.Create(UiModel.Create<Item>("free"));
        var notice = Ui.Create(UiModel.Create<Item>("notice").Container(ContainerType.OVERLAY));
        Screens.LoadScreen<Screen>();
        Assert.IsType<UICreateCanceledException>(Wait(panel).Error);
        Assert.IsType<UICreateCanceledException>(Wait(free).Error);
        Assert.Equal("Overlay", Wait(notice).Value!.Object.Parent!.Name);
        Assert.Single(Scenes.FindAll<Item>());
    }

    [Fact]
    public void Objects_made_by_code_become_views_too()
    {
        // InitUI strips every "(Clone)" suffix here, not just one, and adds the event dispatcher.
        var made = new SceneObject("Made(Clone)(Clone)", true);
        Ui.InitUI(made);
        Assert.Equal("Made", made.Name);
        Assert.NotNull(made.Get<GameEventDispatcher>());
        Assert.Equal("text", Ui.AttachController<Item>(made, "text").Text);
        // A type without the controller attribute gives null and a warning in place of an
        // exception.
        Assert.Null(Ui.AttachController(typeof(Canvas), made));
        Assert.Contains("Warn: No controller for type 'Canvas'", LogLines.Texts);
    }

    [UIController("pfItem@embeded")]
    private sealed class Item : SceneComponent
    {
        public string Text { get; private set; } = "";

        /// <summary>
        /// Throws for "fail" after the view's object exists, which is the case the clean-up has to
        /// handle.
        /// </summary>
        [UICreated]
        private void Init(string text) => Text = text == "fail" ? throw new InvalidOperationException("no") : text;
    }

    /// <summary>
    /// Names a template that Content does not hold, so its load cannot succeed.
    /// </summary>
    [UIController("pfLost@embeded")]
    private sealed class Lost : SceneComponent;

    [UIController("Screen")]
    private sealed class Screen : SceneComponent;
}
