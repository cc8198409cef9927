/*
 * Sets up what the benchmarks of the interface kit run on: an engine host, an overlay canvas and a
 * container with the kit's services. Templates are put into the folder with Write, and the
 * constructor then takes that folder as the host's content. The container is reached through the
 * static AppContext, so only one stage can be in use at a time, and Dispose must clear it before
 * the next.
 */
namespace Benchmarks.ZelkUi;

/// <summary>An engine host with the services of the interface kit and the content of a folder.</summary>
public sealed class KitStage : IDisposable
{
    public KitStage(string folder, IDrawBackend? draw = null)
    {
        Host = new EngineHost(new HostOptions { ContentFolder = folder, DataFolder = Path.Combine(folder, "data"), Draw = draw });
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
    }

    public EngineHost Host { get; }

    public static void Write(string folder, string name, string template)
    {
        // The name may hold subfolders: "a/b" becomes Embeded/a/b.template.xml. That is why the
        // directory is taken from the whole path. An existing file is overwritten.
        var file = Path.Combine(folder, "Embeded", name + ".template.xml");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, template);
    }

    public void Dispose()
    {
        // Lets go of the container while the host, in which it was made, still exists.
        AppContext.Clear();
        Host.Dispose();
    }
}
