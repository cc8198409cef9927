/*
 * Checks a scrolling list that makes panels only for the items in view and uses them again. The
 * constructor attaches PooledScroll to a view 200 high and registers Row with RowPanel, whose
 * template is 50 high. A test hands over items, calls Loaded because templates arrive some frames
 * later, and then compares Shown, which lists id and position of the active row panels from top to
 * bottom. Positions go down from 0, so the third row stands at -100.
 */
namespace ZelkUI.Tests.Lists;

public class PooledScrollTests : KitFixture
{
    private readonly SceneObject _view;
    private readonly PooledScroll.PooledScroll _list;

    public PooledScrollTests()
    {
        _view = Assets.Get<Template>("Embeded/pfList")!.Create();
        _list = Ui.AttachController<PooledScroll.PooledScroll>(_view);
        // The argument is handed to the panel's Init when the panel is created, and shows up in
        // Start.
        _list.Register<Row, RowPanel>("start");
    }

    protected override Dictionary<string, string> Content => new()
    {
        ["pfRow"] = """<object name="Row"><Rect anchors="0 1 0 1" pivot="0 1" size="200 50"/></object>""",
        ["pfTitle"] = """<object name="Title"><Rect anchors="0 1 0 1" pivot="0 1" size="200 80"/></object>""",
        ["pfGrid"] = """
            <object name="Grid">
              <Rect size="500 500"/><ScrollView content="Content"/>
              <PooledScrollViewModel columnCount="2" topPanelPadding="10" bottomPanelPadding="7" leftPanelPadding="5"/>
              <object name="Content"><Rect anchors="0 1 1 1" pivot="0 1" size="0 0"/></object>
            </object>
            """,
        ["pfList"] = """
            <object name="List">
              <Rect size="200 200"/><ScrollView content="Content"/><PooledScrollViewModel verticalItemPadding="0"/>
              <object name="Content"><Rect anchors="0 1 1 1" pivot="0 1" size="0 0"/></object>
            </object>
            """,
    };

    [Fact]
    public void Only_visible_rows_have_panels_which_are_used_again()
    {
        var rows = Rows(1000);
        _list.UpdateItems(rows);
        Loaded();
        // The fifth row only touches the lower edge.
        Assert.Equal(["0 0", "1 -50", "2 -100", "3 -150", "4 -200"], Shown);
        // The content has the height of all 1000 rows, 50 each, though only five have panels.
        Assert.Equal(50_000, Size.Y);
        Assert.Equal("start", Panels[0].Start);

        // Row 500 comes to the top at 25000. Row 499 ends exactly there and row 504 begins at the
        // lower edge, so both still count as visible.
        _list.ScrollToItem(rows[500]);
        Frames(2);
        Assert.Equal(["499 -24950", "500 -25000", "501 -25050", "502 -25100", "503 -25150", "504 -25200"], Shown);
        // The five first panels and one more are enough; a higher number would mean that panels
        // are not used again.
        Assert.Equal(6, RowsMade);
        _list.ScrollTop();
        Frames(2);
        Assert.Equal("0 0", Shown[0]);
        _list.ScrollBottom();
        Frames(2);
        Assert.Equal("999 -49950", Shown[^1]);
        Assert.Equal(6, RowsMade);
    }

    [Fact]
    public void Rows_are_added_replaced_refreshed_and_removed()
    {
        var rows = Rows(3);
        _list.UpdateItems(rows);
        Loaded();
        var other = new Row("other");
        _list.ReplaceItem(1, other);
        _list.AddItem(new Row("last"));
        Frames(1);
        Assert.Equal(["0 0", "other -50", "2 -100", "last -150"], Shown);

        // Summed over the panels, because it is not fixed which panel holds which row.
        var refreshed = Panels.Sum(panel => panel.Refreshed);
        _list.RefreshItem(other);
        Frames(2);
        Assert.Equal(refreshed + 1, Panels.Sum(panel => panel.Refreshed));

        _list.RemoveItem(rows[0]);
        Frames(1);
        // The rows below move up by the 50 that the removed row took.
        Assert.Equal(["other 0", "2 -50", "last -100"], Shown);
        _list.UpdateItems(Rows(1));
        Frames(1);
        Assert.Equal(["0 0"], Shown);

        _list.ReplaceItem(1, other);
        _list.RemoveItem(other);
        _list.RefreshItem(other);
        _list.ScrollToItem(other);
        // The list now holds only row 0, so neither index 1 nor this item exists; each of the four
        // calls logs a warning and changes nothing.
        Assert.Equal(4, LogLines.Texts.Count(line => line.StartsWith("Warn: ") && line.Contains("other")));
    }

    [Fact]
    public void A_row_that_grows_moves_those_below_and_the_row_scrolled_to_stays_in_view()
    {
        var rows = Rows(100);
        _list.UpdateItems(rows);
        Loaded();
        // This puts the content at 2500. Row 49 ends at the upper edge and therefore still has a
        // panel that can be resized.
        _list.ScrollToItem(rows[50]);
        Frames(2);
        ((RectTransform)Panels.First(panel => panel.ItemModel == rows[49]).Transform).SizeDelta = new Vector2(200, 90);
        Frames(3);
        Assert.Contains("50 -2540", Shown);
        // Row 49 grows from 50 to 90, so row 50 starts at 2540 and the content has to follow by
        // the same 40.
        Assert.Equal(2540, ((RectTransform)_view.Children[0].Transform).AnchoredPosition.Y, 0.5f);
    }

    [Fact]
    public void A_list_can_be_scrolled_to_a_row_while_its_templates_load()
    {
        var rows = Rows(100);
        _list.UpdateItems(rows);
        // No panel exists yet, so the list has to keep the wish until the templates are there. Row
        // 50 then stands at 50 times 50.
        _list.ScrollToItem(rows[50]);
        Loaded();
        Frames(2);
        Assert.Contains("50 -2500", Shown);
    }

    [Fact]
    public void A_list_may_be_destroyed_while_its_templates_load()
    {
        _list.UpdateItems(Rows(3));
        EngineObject.DestroyNow(_view);
        // Gives the pending load time to finish after its list is gone.
        Frames(30);
        Assert.DoesNotContain(LogLines.Texts, line => line.StartsWith("Error", StringComparison.Ordinal));
    }

    [Fact]
    public void Different_kinds_of_rows_mix_and_a_missing_template_does_not_block_the_others()
    {
        _list.Register<Title, TitlePanel>();
        _list.Register<Lost, LostPanel>();
        // Row and TitlePanel are both taken already, so this and the next registration are
        // refused, each with its own warning.
        _list.Register<Row, TitlePanel>();
        _list.Register<Title2, TitlePanel>();
        _list.UpdateItems<IPooledScrollItemViewModel>([new Title(), new Row("a"), new Lost(), new Row("b")]);
        Loaded();
        // The title takes 80, so "a" runs from 80 to 130. The item without a template leaves a gap
        // of 10, and "b" follows at 140. The title itself is no RowPanel and is not listed.
        Assert.Equal(["a -80", "b -140"], Shown);
        Assert.Contains("Warn: Pooled viewModelType already registered, class=Row", LogLines.Texts);
        Assert.Contains("Warn: Pooled panelType already registered, class=TitlePanel", LogLines.Texts);
    }

    [Fact]
    public void The_last_item_of_a_row_decides_how_high_the_row_is()
    {
        _view.Active = false;
        var grid = Assets.Get<Template>("Embeded/pfGrid")!.Create();
        var list = Ui.AttachController<PooledScroll.PooledScroll>(grid);
        list.Register<Row, RowPanel>("");
        list.Register<Title, TitlePanel>();
        list.UpdateItems<IPooledScrollItemViewModel>([new Row("a"), new Title(), new Row("b"), new Row("c")]);
        Frames(5);
        var places = grid.AllInChildren<PooledScrollItemPanel>().Select(panel => ((RectTransform)panel.Transform).AnchoredPosition);
        // The second column starts at 5 + 200 + 4 = 209. The title closes the first row with a
        // height of 80, so the second row starts at 10 + 80 + 4 = 94.
        Assert.Equal([new(5, -10), new(209, -10), new(5, -94), new(209, -94)], places);
        Assert.Equal(10 + 80 + 4 + 50 + 7, ((RectTransform)grid.Children[0].Transform).Size.Y);
    }

    private static List<Row> Rows(int count) => [.. Enumerable.Range(0, count).Select(i => new Row(i.ToString()))];

    private void Loaded()
    {
        // The cache manager sits on the content object and reports when no template is loading any
        // more; the frames after it let the list place its panels.
        Assert.True(Host.RunUntil(() => !_view.Children[0].Get<PooledScrollCacheManager>()!.Loading, 2));
        Frames(2);
    }

    private Vector2 Size => ((RectTransform)_view.Children[0].Transform).Size;

    /// <summary>
    /// Counts the inactive panels too, which wait to be used again, so it tells how many were ever
    /// made as long as none is destroyed.
    /// </summary>
    private int RowsMade => _view.AllInChildren<RowPanel>(inactive: true).Count;

    private List<RowPanel> Panels => _view.AllInChildren<RowPanel>();

    /// <summary>
    /// Sorted by the negated position to go from top to bottom. The invariant format keeps the
    /// minus sign the same in every culture.
    /// </summary>
    private List<string> Shown =>
    [
        .. Panels.OrderBy(panel => -((RectTransform)panel.Transform).AnchoredPosition.Y)
            .Select(panel => FormattableString.Invariant($"{panel.ItemModel!.ItemId} {(int)((RectTransform)panel.Transform).AnchoredPosition.Y}")),
    ];

    /// <summary>
    /// Records are compared by value, so two rows with the same id are equal; Rows gives each its
    /// number as id.
    /// </summary>
    private sealed record Row(string ItemId) : IPooledScrollItemViewModel;

    private sealed record Title(string ItemId = "title") : IPooledScrollItemViewModel;

    private sealed record Title2(string ItemId = "title") : IPooledScrollItemViewModel;

    private sealed record Lost(string ItemId = "lost") : IPooledScrollItemViewModel;

    [UIController("pfRow@embeded")]
    private sealed class RowPanel : Panel<Row>;

    [UIController("pfTitle@embeded")]
    private sealed class TitlePanel : Panel<Title>;

    /// <summary>
    /// Content has no template of this name, which makes loading this panel fail on purpose.
    /// </summary>
    [UIController("pfLost@embeded")]
    private sealed class LostPanel : Panel<Lost>;

    private abstract class Panel<T> : PooledScrollItemPanel<T> where T : class
    {
        public string? Start { get; private set; }
        public int Refreshed { get; private set; }

        public override void Reinitialize()
        {
        }

        public override void Refresh() => Refreshed++;

        [UICreated]
        private void Init(string start) => Start = start;
    }
}
