/*
 * Opens a window of the wanted size, starts the engine with a headless input, registers the
 * services that the interface asks for and saves a picture of each page. The pages are templates
 * named as arguments or, without arguments, those of Samples. Each page is filled, initialised,
 * run until its animations end, photographed and destroyed before the next is made.
 */
namespace Noxel.Art;

/// <summary>Takes pictures of the interface with the game's own renderer.</summary>
internal static class Program
{
    private static void Main(string[] arguments)
    {
        // Width and height with an "x" between them. The width also goes into the file names, as
        // in controls-en-1280.png.
        var size = (Environment.GetEnvironmentVariable("SIZE") ?? "1280x720").Split('x');
        using var window = RaylibWindow.Open("pictures", int.Parse(size[0]), int.Parse(size[1]));
        var draw = new RaylibDraw(frugal: false);
        var hands = new HeadlessInput();
        (hands.Window.Width, hands.Window.Height) = (int.Parse(size[0]), int.Parse(size[1]));
        using var host = new EngineHost(new HostOptions { Level = HouseRules.Level, Draw = draw, Input = hands, DataFolder = Directory.CreateTempSubdirectory("art-view").FullName });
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
        new SceneObject("Pointer").Add<PointerModule>();

        // An argument is a template's path below Embeded: "Kit/pfDialog" is placed on an empty
        // page and its picture is named pfDialog.
        var pages = arguments.Length > 0
            ? arguments.Select(name => (Name: Path.GetFileName(name), Fill: (Action<RectTransform>)(page => Samples.Put(name, page))))
            : Samples.Pages();
        foreach (var (name, fill) in pages)
        {
            var page = Samples.NewPage();
            fill(page);
            container.Resolve<UIService>().InitUI(page.Object);
            // The chosen control shows its ring only once a key was pressed; Tab then chooses another control, so choose the first one again.
            var chosen = UiInput.Selected;
            hands.Press(Key.Tab);
            host.Frame();
            UiInput.Selected = chosen;
            // Let opening animations end.
            for (var i = 0; i < 40; i++) host.Frame();
            var file = Path.Combine("art", "build", $"{name}-{size[0]}.png");
            // Takes effect in the next frame drawn, so it is set only after the animations have
            // run.
            draw.NextPicture = picture => File.WriteAllBytes(file, picture.Png());
            host.Frame();
            System.Console.WriteLine($"{file}: {draw.Calls} draw calls");
            EngineObject.DestroyNow(page.Object);
        }
        AppContext.Clear();
    }
}
