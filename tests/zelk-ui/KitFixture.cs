using Framework.Tests;

namespace ZelkUI.Tests;

/// <summary>A host with the kit's services, a scene that can hold screens, and the templates of the test class.</summary>
public abstract class KitFixture : HostFixture
{
    protected KitFixture()
    {
        new SceneObject("Pointer").Add<PointerModule>();
        var overlay = new SceneObject("Overlay", true);
        overlay.Transform.SetParent(new SceneObject("ScreenStructure").Transform, false);
        overlay.Add<Canvas>().SortingOrder = 1;
        overlay.Add<CanvasScaler>();
        overlay.Add<UiRaycaster>();

        Container.RegisterSingleton<ResourcePackManager>();
        Container.RegisterSingleton<ResourceService>();
        Container.RegisterSingleton<IResourcePackService, HardResourcePackService>();
        Container.RegisterSingleton<IResourceDataSource, ResourceDataSource>();
        Container.RegisterSingleton<ISoundDataSource, HeardSounds>();
        Container.RegisterModule(new ZelkUIModule());
        Ui = Container.Resolve<UIService>();
        Screens = Container.Resolve<ScreenManager>();
        Structure = Container.Resolve<ScreenStructureManager>();
        Sounds = (HeardSounds)Container.Resolve<ISoundDataSource>();
    }

    protected UIService Ui { get; }
    protected ScreenManager Screens { get; }
    protected ScreenStructureManager Structure { get; }
    protected HeardSounds Sounds { get; }

    /// <summary>The content files by name; templates need no ending.</summary>
    protected abstract Dictionary<string, string> Content { get; }

    protected override string ContentFolder
    {
        get
        {
            var folder = Path.Combine(DataFolder, "content", "Embeded");
            foreach (var (name, text) in Content)
            {
                var file = Path.Combine(folder, name.Contains('.') ? name : name + ".template.xml");
                Directory.CreateDirectory(Path.GetDirectoryName(file)!);
                File.WriteAllText(file, text);
            }
            return Path.GetDirectoryName(folder)!;
        }
    }

    /// <summary>All objects at the scene's root, to see that nothing was left behind.</summary>
    protected static string[] Roots => [.. Scenes.FindAll<Transform>().Where(transform => transform.Parent is null).Select(transform => transform.Name)];

    /// <summary>A left click with the mouse on the middle of a graphic.</summary>
    protected void Click(SceneObject target)
    {
        Hands.Click(target);
        Frames(2);
    }
}
