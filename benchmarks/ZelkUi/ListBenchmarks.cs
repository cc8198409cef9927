/*
 * Measures a frame in which a long pooled list is scrolled by one row, against a frame in which
 * nothing moves. Start writes the templates for the list and its rows, attaches the list's
 * controller, fills it with items and scrolls for a while before anything is measured. Scroll then
 * moves the content itself, without any input, and runs a frame in which the list can react.
 */
using BenchmarkDotNet.Attributes;

namespace Benchmarks.ZelkUi;

/// <summary>Scrolls through 10,000 rows, one row further with each frame; limit: no garbage.</summary>
[MemoryDiagnoser]
public class ListBenchmarks
{
    private const int Rows = 10_000;

    private readonly string _folder = Directory.CreateTempSubdirectory("benchmark").FullName;
    private KitStage _stage = null!;
    private RectTransform _content = null!;
    private int _row;

    [GlobalSetup]
    public void Start()
    {
        KitStage.Write(_folder, "pfRow", """
            <object name="Row"><Rect anchors="0 1 0 1" pivot="0 1" size="800 50"/><Image/>
              <object name="Title"><Rect size="700 40"/><UILabel/></object>
            </object>
            """);
        KitStage.Write(_folder, "pfList", """
            <object name="List">
              <Rect size="800 900"/><Canvas/><ScrollView content="Scroll"/><PooledScrollViewModel/>
              <object name="Scroll"><Rect anchors="0 1 1 1" pivot="0 1" size="0 0"/></object>
            </object>
            """);
        _stage = new KitStage(_folder);
        var view = Assets.Get<Template>("Embeded/pfList")!.Create();
        var list = AppContext.Resolve<UIService>().AttachController<PooledScroll>(view);
        list.Register<Row, RowPanel>();
        // The list gets its items only when its cache has finished loading.
        _stage.Host.RunUntil(() => !view.InChildren<PooledScrollCacheManager>()!.Loading);
        list.UpdateItems([.. Enumerable.Range(0, Rows).Select(number => new Row("Row " + number))]);
        // The object "Scroll" of the list's template, which the ScrollView has as its content.
        _content = (RectTransform)view.Children[0].Transform;
        // The first hundred steps happen here, so that what the list creates at the start of
        // scrolling is not counted as garbage of the benchmark.
        for (var i = 0; i < 100; i++) Scroll();
    }

    [GlobalCleanup]
    public void End()
    {
        _stage.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Benchmark(Baseline = true)]
    public void QuietFrame() => _stage.Host.Frame();

    [Benchmark]
    public void Scroll()
    {
        // Runs from 0 to 9899 and then starts again at the top, so at least 100 rows lie below and
        // the list never reaches its end.
        _row = (_row + 1) % (Rows - 100);
        // Each step moves the content by 54: row 3 gives Y = 162.
        _content.AnchoredPosition = _content.AnchoredPosition with { Y = _row * 54 };
        _stage.Host.Frame();
    }

    public sealed record Row(string ItemId) : IPooledScrollItemViewModel;

    [UIController("pfRow@embeded")]
    public sealed class RowPanel : PooledScrollItemPanel<Row>
    {
        [UIComponentBinding("Title")] private UILabel _title = null!;

        public override void Reinitialize()
        {
        }

        /// <summary>
        /// Needs ItemModel to be set. The text comes from the item's id, such as "Row 42".
        /// </summary>
        public override void Refresh() => _title.StyledText = ItemModel!.ItemId;
    }
}
