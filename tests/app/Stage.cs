using System.Diagnostics;

namespace Noxel.Program.Tests;

/// <summary>A window on a virtual screen that shows a lit room and a page of interface.</summary>
public sealed class Stage : IDisposable
{
    private readonly VirtualScreen _screen = new();
    private readonly RaylibWindow _window;
    private readonly RaylibDraw _draw;
    private readonly EngineHost _host;
    private readonly SceneObject _page;
    private readonly string _data = Directory.CreateTempSubdirectory("window-test").FullName;

    public Stage()
    {
        _window = RaylibWindow.Open("window-test");
        _draw = new RaylibDraw();
        _host = new EngineHost(new HostOptions { Draw = _draw, Input = new RaylibInput(), DataFolder = _data, ContentFolder = _data, Seed = 1 });
        Window = _screen.Do("search --name window-test");
        // The virtual screen has no window manager that would give the window the keyboard.
        _screen.Do($"windowfocus {Window}");
        BuildRoom();
        _page = BuildPage();
    }

    public string Window { get; }

    public void Do(string command) => _screen.Do(command);

    public void Minimise(bool on) => _screen.Minimise(nint.Parse(Window), on);

    /// <summary>Runs frames until the condition is true. False if it isn't within 30 seconds, which is enough even for a slow machine.</summary>
    public bool Until(Func<bool> done)
    {
        var clock = Stopwatch.StartNew();
        while (!done())
        {
            if (clock.Elapsed.TotalSeconds > 30) return false;
            _host.Frame();
        }
        return true;
    }

    /// <summary>Lets the game run at its own pace for so many seconds and returns how many frames it made.</summary>
    public int Run(float seconds)
    {
        var before = Clock.Frame;
        MainQueue.Post(async () =>
        {
            await Frames.Real(seconds);
            App.Quit();
        });
        _host.Run();
        return Clock.Frame - before;
    }

    /// <summary>Shows a picture on a small box in the room and in the upper left corner of the interface.</summary>
    public void Hang(Texture picture)
    {
        var box = new SceneObject("Box").Add<MeshRenderer>();
        box.Mesh = Mesh.Box(Vector3.Zero, new Vector3(0.1f));
        box.Materials = [new Material("paper") { Main = picture }];
        box.Transform.Position = new Vector3(0, -0.8f, 2);
        Place("Picture", _page, 0, 620, 100, 100).Add<RawImage>().Texture = picture;
    }

    public Picture TakePicture()
    {
        Texture? picture = null;
        _host.Frame();
        _draw.NextPicture = texture => picture = texture;
        _host.Frame();
        return new Picture(picture!);
    }

    public void Dispose()
    {
        _host.Dispose();
        _window.Dispose();
        _screen.Dispose();
        Directory.Delete(_data, recursive: true);
    }

    /// <summary>A wall three metres ahead of the camera, with a lamp that lights only its left side.</summary>
    private static void BuildRoom()
    {
        var eye = new SceneObject("Eye").Add<Camera>();
        eye.Main = true;
        var wall = new SceneObject("Wall").Add<MeshRenderer>();
        wall.Mesh = Mesh.Box(Vector3.Zero, new Vector3(10, 10, 0.2f));
        wall.Materials = [new Material("chalk")];
        wall.Transform.Position = new Vector3(0, 0, 3);
        var lamp = new SceneObject("Lamp").Add<Light>();
        lamp.Transform.Position = new Vector3(-1.2f, 0, 2.2f);
        lamp.Range = 2;
    }

    /// <summary>A green panel in the lower left corner, and a white title over the middle.</summary>
    private static SceneObject BuildPage()
    {
        var page = new SceneObject("Page", ui: true);
        page.Add<Canvas>();
        var panel = Place("Panel", page, 0, 0, 200, 100).Add<Image>();
        panel.Color = new Rgba(0, 1, 0);
        var title = Place("Title", page, 440, 300, 400, 120).Add<PlainText>();
        (title.Text, title.Size, title.Align) = ("HUNTED", 80, TextAnchor.MiddleCenter);
        return page;
    }

    private static SceneObject Place(string name, SceneObject parent, float x, float y, float width, float height)
    {
        var o = new SceneObject(name, ui: true);
        o.Transform.SetParent(parent.Transform, false);
        var rect = (RectTransform)o.Transform;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = Vector2.Zero;
        (rect.AnchoredPosition, rect.SizeDelta) = (new Vector2(x, y), new Vector2(width, height));
        return o;
    }
}
