using GameServer;

namespace Noxel.Tests.Game.Start;

/// <summary>The whole game without a window, against a real server on this machine.</summary>
public sealed class GameRun : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("start-test").FullName;
    private readonly HeadlessInput _hands = new();
    private readonly IDrawBackend? _draw;
    private readonly (TextWriter Out, TextWriter Error) _console = (System.Console.Out, System.Console.Error);
    private StringWriter _log = new();
    private EngineHost _host;

    /// <param name="broken">Content files with another text, or with none to leave them out.</param>
    /// <param name="draw">Gets what a window would show. Without it nothing is drawn, which is faster.</param>
    public GameRun(Func<ServerOptions, ServerOptions>? options = null, (string File, string? Text)? broken = null, IDrawBackend? draw = null)
    {
        _draw = draw;
        // Without a season, so that tests don't depend on today's date.
        var server = new ServerOptions { DataFolder = Path.Combine(_folder, "server"), Port = 0, Season = SeasonMode.Off };
        Server = Task.Run(() => LocalGameServer.StartAsync(options?.Invoke(server) ?? server)).Result;
        LocalConfigBootstrap.Complete = text => Server.Secrets.Fill(text, Server.Address);
        ContentFolder = broken is { } change ? ContentCopy.Make(Path.Combine(_folder, "content"), change.File, change.Text) : "content";
        _host = Open();
    }

    public LocalGameServer Server { get; }
    public HeadlessInput Hands => _hands;
    public Outage Outage { get; } = new();

    /// <summary>What the program wrote since it was last opened.</summary>
    public string Log => _log.ToString();

    public static bool Started => GameApplication.Instance.OrNull()?.FiltersInited == true;

    /// <summary>What the start says when it can't go on: a dialog, or the plain message above everything.</summary>
    public static SceneObject? Message => Scenes.Find("Fatal")
        ?? (AppContext.Container != null && AppContext.Resolve<ScreenManager>().CurrentScreenType != null && AppContext.Resolve<DialogManager>() is var dialogs && dialogs.HasAnyDialog()
            ? dialogs.Object
            : null);

    public bool Minimised
    {
        set => _hands.Window.Minimised = value;
    }

    private string ContentFolder { get; }

    /// <summary>Waits until the start tells the player what is wrong, and returns the text.</summary>
    public string WaitForMessage()
    {
        Assert.True(_host.RunUntil(() => Buttons().Count > 0, 900), "The player is told nothing\n" + Log);
        // A dialog's buttons take no clicks until it has opened.
        Frames(100);
        return string.Join('\n', Message!.AllInChildren<TextGraphic>().Select(label => label.Text));
    }

    /// <summary>Clicks the message's last button.</summary>
    public void Answer()
    {
        _hands.Click(Buttons()[^1].Object);
        Frames(4);
    }

    public void WaitForStart() => Assert.True(_host.RunUntil(() => Started, 300), "The game does not start\n" + Log);

    public bool Until(Func<bool> done) => _host.RunUntil(done);

    /// <summary>Runs the game in real time, as with a window, until the script has ended.</summary>
    public void Live(Func<Task> script)
    {
        MainQueue.Post(async () =>
        {
            try
            {
                await script();
            }
            finally
            {
                App.Quit();
            }
        });
        _host.Run();
    }

    public void Frames(int count)
    {
        for (var i = 0; i < count; i++) _host.Frame();
    }

    /// <summary>Ends the program and starts it again on the same device.</summary>
    public void OpenAgain()
    {
        Close();
        _host = Open();
    }

    public void Dispose()
    {
        Close();
        System.Console.SetOut(_console.Out);
        System.Console.SetError(_console.Error);
        Task.Run(Server.StopAsync).Wait();
        LocalConfigBootstrap.Complete = static text => text;
        Directory.Delete(_folder, recursive: true);
    }

    private static List<Button> Buttons() => Message?.AllInChildren<Button>() ?? [];

    private EngineHost Open()
    {
        _log = new StringWriter();
        System.Console.SetOut(_log);
        System.Console.SetError(_log);
        var host = new EngineHost(new HostOptions { Level = HouseRules.Level, DataFolder = Path.Combine(_folder, "game"), ContentFolder = ContentFolder, Input = _hands, Draw = _draw, Seed = 1 });
        Web.Handler = Outage;
        Scenes.Load(GameApplication.SCENE_NAME);
        return host;
    }

    private void Close()
    {
        _host.Dispose();
        AppContext.Clear();
        DescriptorRegistry.Instance.Clear();
        Web.Handler = null;
    }
}
