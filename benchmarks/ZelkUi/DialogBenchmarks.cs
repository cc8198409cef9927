/*
 * Measures how long a dialog takes from the call that shows it to the end of the frame after.
 * Start writes the templates into a temporary folder, sets up a stage on it and opens and closes
 * the dialog once, so that the measured calls find the template loaded. From then on Open and
 * Close take turns, and only Open is measured. Shop is the dialog's controller; the names in its
 * bindings must match those that View writes into the template.
 */
using System.Text;
using BenchmarkDotNet.Attributes;

namespace Benchmarks.ZelkUi;

/// <summary>Opens a dialog of 60 elements whose template is loaded, and lays it out; limit: 5 ms.</summary>
[MemoryDiagnoser]
public class DialogBenchmarks
{
    private readonly string _folder = Directory.CreateTempSubdirectory("benchmark").FullName;
    private KitStage _stage = null!;
    private DialogManager _dialogs = null!;

    [GlobalSetup]
    public void Start()
    {
        KitStage.Write(_folder, "EmbededBackground/pfEmbededDialogBack", """<object name="Fog"><Rect/><Image/></object>""");
        KitStage.Write(_folder, "pfDialog", View());
        // The templates are written before the stage that reads this folder is made.
        _stage = new KitStage(_folder);
        AppContext.Resolve<ScreenManager>().LoadScreen<Stage>();
        _dialogs = AppContext.Resolve<DialogManager>();
        Open();
        Close();
    }

    [GlobalCleanup]
    public void End()
    {
        // The stage goes first, since its host keeps its data in a subfolder of the folder that is
        // deleted next.
        _stage.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Benchmark]
    public void Open()
    {
        _dialogs.Show<Shop>();
        _stage.Host.Frame();
    }

    /// <summary>
    /// Brings the stage back to having no dialog, outside the measured time. Without it the next
    /// Open would start with the last dialog still there.
    /// </summary>
    [IterationCleanup]
    public void Close()
    {
        // Show may return before the dialog is ready, so frames are run until it is, and only then
        // is it hidden.
        _stage.Host.RunUntil(() => _dialogs.IsDialogReady(typeof(Shop)));
        _dialogs.HideAll();
        _stage.Host.RunUntil(() => !_dialogs.HasAnyDialog());
        _stage.Host.Frame();
    }

    /// <summary>Ten rows of an icon, two translated texts, a button and its caption in a panel.</summary>
    private static string View()
    {
        var view = new StringBuilder("""<object name="Shop"><Rect size="800 900"/><Image/>""");
        // Each row has six objects: the row itself, icon, title, price, button and caption. Ten
        // rows make the 60 elements. They are 80 apart, from y = -400 for row 0 to y = 320 for row
        // 9.
        for (var i = 0; i < 10; i++)
        {
            view.Append($"""
                <object name="Row{i}">
                  <Rect position="0 {i * 80 - 400}" size="780 80"/><Image/>
                  <object name="Icon{i}"><Rect position="-300 0" size="70 70"/><Image/></object>
                  <object name="Title{i}"><Rect position="-100 20" size="300 30"/><UILabel text="A lamp that lasts"/><LocalizatorComponent/></object>
                  <object name="Price{i}"><Rect position="-100 -20" size="300 30"/><UILabel text="120"/><LocalizatorComponent/></object>
                  <object name="Buy{i}"><Rect position="300 0" size="120 60"/><Image/><Button/>
                    <object name="Caption"><Rect size="120 60"/><UILabel text="Buy"/><LocalizatorComponent/></object>
                  </object>
                </object>
                """);
        }
        return view.Append("</object>").ToString();
    }

    /// <summary>
    /// A screen without content of its own, there for Start to load before it shows a dialog.
    /// </summary>
    [UIController("Stage")]
    public sealed class Stage : SceneComponent;

    [UIController("pfDialog@embeded")]
    public sealed class Shop : SceneComponent
    {
        /// <summary>
        /// Row9 is the last row that View makes; with fewer rows this binding and those to Price9
        /// and Buy9 would have no target.
        /// </summary>
        [UIObjectBinding("Row9")] public SceneObject Last = null!;
        [UIComponentBinding("Icon5")] public Image Icon = null!;
        [UITextBinding("Title0")] public TextBinding First = null!;
        [UITextBinding("Title3")] public TextBinding Third = null!;
        [UITextBinding("Price9")] public TextBinding Price = null!;

        /// <summary>
        /// Changes three of the texts while the dialog is being opened, so this work is part of
        /// what Open measures.
        /// </summary>
        [UICreated]
        private void Init() => First.Text = Third.Text = Price.Text = "Changed";

        [UIOnClick("Buy0")]
        private void OnBuyFirst() => First.Text = "Bought";

        [UIOnClick("Buy9")]
        private void OnBuyLast() => Price.Text = "Bought";
    }
}
