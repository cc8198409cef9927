namespace Framework.Tests;

/// <summary>Gives each test an engine host without a window, and a container on an object of its own.</summary>
public abstract class HostFixture : IDisposable
{
    protected HostFixture(DateTime? startTime = null)
    {
        DataFolder = Directory.CreateTempSubdirectory("framework-test").FullName;
        Host = new EngineHost(new HostOptions { Level = LevelRules, DataFolder = DataFolder, ContentFolder = ContentFolder, Seed = 1, StartTime = startTime, Input = Hands, Draw = Draw, Sound = Sound });
        Root = new SceneObject("_app_");
        Container = Root.Add<IoCContainer>();
        AppContext.Container = Container;
        LogLines = new LogCapture();
    }

    /// <summary>Set once by the project whose tests play levels.</summary>
    internal static LevelRules LevelRules { get; set; } = new();

    protected virtual string ContentFolder => DataFolder;

    /// <summary>With null nothing is drawn, and all assets are loaded at once.</summary>
    protected virtual IDrawBackend? Draw => null;
    protected virtual ISoundBackend? Sound => null;

    protected string DataFolder { get; }
    protected EngineHost Host { get; }

    /// <summary>The player's mouse and keyboard.</summary>
    protected HeadlessInput Hands { get; } = new();
    protected SceneObject Root { get; }
    protected IoCContainer Container { get; }

    /// <summary>What the framework's loggers wrote since the start of the test.</summary>
    protected LogCapture LogLines { get; }

    protected void Frames(int count)
    {
        for (var i = 0; i < count; i++) Host.Frame();
    }

    /// <summary>Runs frames until the promise is settled, and gives its value or its failure.</summary>
    protected (T? Value, Exception? Error) Wait<T>(IPromise<T> promise, double maxSeconds = 60)
    {
        (T?, Exception?)? outcome = null;
        promise.Then(value => { outcome = (value, null); }, error => outcome = (default, error));
        Assert.True(Host.RunUntil(() => outcome != null, maxSeconds), "The promise was never settled");
        return outcome!.Value;
    }

    public virtual void Dispose()
    {
        LogLines.Dispose();
        AppContext.Clear();
        Host.Dispose();
        Directory.Delete(DataFolder, recursive: true);
        GC.SuppressFinalize(this);
    }
}
