/*
 * Measures what a frame costs on a screen full of graphics when nothing changes, when one text
 * changes and when one panel moves, and what a hit test costs. Build sets up a canvas with ten
 * columns of 25 rows, each row an image with a text on it, which gives the 500 graphics. The
 * benchmarks then work on that one scene and share a counter that varies their input from call to
 * call.
 */
using BenchmarkDotNet.Attributes;

namespace Benchmarks.Ui;

/// <summary>A screen of 500 graphics, 250 of them texts.</summary>
[MemoryDiagnoser]
public class UiBenchmarks
{
    private readonly List<UiHit> _hits = [];
    private readonly List<PlainText> _texts = [];
    private EngineHost _host = null!;
    /// <summary>
    /// Build assigns it anew for each column, so in the end it is the last one, at x = 9 * 190 -
    /// 860 = 850.
    /// </summary>
    private RectTransform _panel = null!;
    private int _count;

    [GlobalSetup]
    public void Build()
    {
        _host = new EngineHost(new HostOptions { DataFolder = Directory.CreateTempSubdirectory("ui").FullName, Draw = new DrawsNothing() });
        var canvas = Child(null);
        canvas.Object.Add<CanvasScaler>();
        canvas.Object.Add<Canvas>();
        canvas.Object.Add<UiRaycaster>();
        for (var column = 0; column < 10; column++)
        {
            _panel = Child(canvas);
            _panel.SizeDelta = new Vector2(180, 1000);
            _panel.AnchoredPosition = new Vector2(column * 190 - 860, 0);
            _panel.Object.Add<Column>().Gap = 2;
            for (var row = 0; row < 25; row++) AddRow(_panel, row);
        }
        // Runs the first frame here, so that its work on the new scene is not measured as part of
        // a benchmark.
        _host.Frame();
    }

    [GlobalCleanup]
    public void End() => _host.Dispose();

    [Benchmark(Baseline = true)]
    public void QuietFrame() => _host.Frame();

    [Benchmark, Limit(0.05)]
    public int HitTest()
    {
        // The point wanders from x = 0 to 1279 and starts again, so the calls don't all test the
        // same spot. The list is reused.
        UiInput.HitsAt(new Vector2(_count++ % 1280, 360), _hits);
        return _hits.Count;
    }

    /// <summary>A frame in which one label gets another text.</summary>
    [Benchmark, Limit(0.5)]
    public void ChangedLabel()
    {
        // Two texts take turns, because giving the label the text it already has would not be a
        // change.
        _texts[7].Text = _count++ % 2 == 0 ? "Changed" : "Changed again";
        _host.Frame();
    }

    /// <summary>A frame in which a panel of 50 graphics moves.</summary>
    [Benchmark, Limit(0.5)]
    public void MovedPanel()
    {
        // One step right, then one step left: the panel moves with each call and yet never drifts
        // away.
        _panel.AnchoredPosition += new Vector2(_count++ % 2 == 0 ? 1 : -1, 0);
        _host.Frame();
    }

    private static RectTransform Child(RectTransform? parent)
    {
        var rect = (RectTransform)new SceneObject("x", true).Transform;
        rect.SetParent(parent, false);
        return rect;
    }

    private void AddRow(RectTransform panel, int row)
    {
        var back = Child(panel);
        back.Object.Add<Image>().Color = new Rgba(0.2f, 0.2f, 0.2f);
        back.Object.Add<LayoutElement>().PreferredHeight = 36;
        var label = Child(back);
        label.Stretch();
        var text = label.Object.Add<PlainText>();
        (text.Text, text.Size) = ($"Label {row}", 20);
        _texts.Add(text);
    }

    /// <summary>
    /// Takes each frame and does nothing with it, so that the figures hold no drawing.
    /// </summary>
    private sealed class DrawsNothing : IDrawBackend
    {
        public void Draw(FrameView view)
        {
        }
    }
}
