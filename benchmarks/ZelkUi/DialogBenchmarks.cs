using System.Text;
using BenchmarkDotNet.Attributes;
using Engine;
using IoC;
using ZelkCommons.L10n.Service;
using ZelkCommons.Resources;
using ZelkCommons.Resources.DataSource;
using ZelkCommons.Resources.ResourcePacks;
using ZelkCommons.Sound.DataSource;
using ZelkUI.Binding.Attributes;
using ZelkUI.Binding.Attributes.Method;
using ZelkUI.Binding.Field;
using ZelkUI.Dialog.Service;
using ZelkUI.IoC;
using ZelkUI.Screens.Service;

namespace Noxel.Benchmarks.ZelkUi;

/// <summary>Opens a dialog of 60 elements whose template is loaded, and lays it out; limit: 5 ms.</summary>
[MemoryDiagnoser]
public class DialogBenchmarks
{
    private readonly string _folder = Directory.CreateTempSubdirectory("benchmark").FullName;
    private EngineHost _host = null!;
    private DialogManager _dialogs = null!;

    [GlobalSetup]
    public void Start()
    {
        Write("EmbededBackground/pfEmbededDialogBack", """<object name="Fog"><Rect/><Image/></object>""");
        Write("pfDialog", View());
        _host = new EngineHost(new HostOptions { ContentFolder = _folder, DataFolder = Path.Combine(_folder, "data") });
        var overlay = new SceneObject("Overlay", true);
        overlay.Transform.SetParent(new SceneObject("ScreenStructure").Transform, false);
        overlay.Add<Canvas>();
        overlay.Add<CanvasScaler>();
        var container = new SceneObject("_app_").Add<IoCContainer>();
        AppContext.Container = container;
        container.RegisterSingleton<ResourcePackManager>();
        container.RegisterSingleton<ResourceService>();
        container.RegisterSingleton<IResourcePackService, HardResourcePackService>();
        container.RegisterSingleton<IResourceDataSource, ResourceDataSource>();
        container.RegisterSingleton<ISoundDataSource, NullSoundDataSource>();
        container.RegisterSingleton<TranslationRepository>();
        container.RegisterSingleton<L10nService>();
        container.RegisterModule(new ZelkUIModule());
        container.Resolve<ScreenManager>().LoadScreen<Stage>();
        _dialogs = container.Resolve<DialogManager>();
        Open();
        Close();
    }

    [GlobalCleanup]
    public void End()
    {
        AppContext.Clear();
        _host.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Benchmark]
    public void Open()
    {
        _dialogs.Show<Shop>();
        _host.Frame();
    }

    [IterationCleanup]
    public void Close()
    {
        _host.RunUntil(() => _dialogs.IsDialogReady(typeof(Shop)));
        _dialogs.HideAll();
        _host.RunUntil(() => !_dialogs.HasAnyDialog());
        _host.Frame();
    }

    /// <summary>Ten rows of an icon, two translated texts, a button and its caption in a panel.</summary>
    private static string View()
    {
        var view = new StringBuilder("""<object name="Shop"><Rect size="800 900"/><Image/>""");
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

    private void Write(string name, string text)
    {
        var file = Path.Combine(_folder, "Embeded", name + ".template.xml");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    [UIController("Stage")]
    public sealed class Stage : SceneComponent;

    [UIController("pfDialog@embeded")]
    public sealed class Shop : SceneComponent
    {
        [UIObjectBinding("Row9")] public SceneObject Last = null!;
        [UIComponentBinding("Icon5")] public Image Icon = null!;
        [UITextBinding("Title0")] public TextBinding First = null!;
        [UITextBinding("Title3")] public TextBinding Third = null!;
        [UITextBinding("Price9")] public TextBinding Price = null!;

        [UICreated]
        private void Init() => First.Text = Third.Text = Price.Text = "Changed";

        [UIOnClick("Buy0")]
        private void OnBuyFirst() => First.Text = "Bought";

        [UIOnClick("Buy9")]
        private void OnBuyLast() => Price.Text = "Bought";
    }
}
