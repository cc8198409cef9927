using System.Runtime.CompilerServices;

namespace Noxel;

/// <summary>The root of the running game. It starts everything, and can tear it down and start anew.</summary>
public sealed class GameApplication : GameEventDispatcher
{
    public const string SCENE_NAME = "MainScene";

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<GameApplication>();

    public static GameApplication Instance { get; private set; } = null!;

    /// <summary>Whether the whole scene is being destroyed, so that objects needn't clean up after themselves.</summary>
    public static bool AppQuitting { get; private set; }

    /// <summary>Whether all steps of the start are done.</summary>
    public bool FiltersInited { get; set; }

    public void RunFilter()
    {
        _logger.Info("RunFilter");
        var chain = Object.Add<AppFilterChain>();
        foreach (var filter in Object.RequireComponent<IStartSteps>().Create()) chain.AddFilter(filter);
        chain.Next();
    }

    public void Restart([CallerFilePath] string filePath = "", [CallerMemberName] string memberName = "")
    {
        _logger.Info($"Restart App. Caller '{Path.GetFileNameWithoutExtension(filePath)}' '{memberName}'");
        AppQuitting = true;
        try
        {
            TearDown();
        }
        finally
        {
            AppQuitting = false;
            Scenes.Load(SCENE_NAME);
        }
    }

    protected override void OnCreated()
    {
        FiltersInited = false;
        AppQuitting = false;
        Instance = this;
        App.Quitting += OnQuitting;
        LoggerSettings.ApplyBuiltIn();
        // A level that was left while it was muted would keep the next start silent.
        Mixer.MasterVolume = 1;
        MainThreadDispatcher.AddDispatcherToScene();
        Scenes.Keep(Object);
        RunFilter();
    }

    protected override void OnDestroyed()
    {
        App.Quitting -= OnQuitting;
        _logger.Info("GameApplication destroyed");
    }

    protected override void OnAppPause(bool paused)
    {
        _logger.Debug(LogRecord.Create(paused ? "Game paused" : "Game unpaused").Tag("Pause", "true"));
        Dispatch(new GamePausedEvent(paused));
    }

    private static void OnQuitting()
    {
        _logger.Info("Quitting App");
        AppQuitting = true;
    }

    private void TearDown()
    {
        try
        {
            // A start that failed early has no screens yet.
            if (AppContext.Container != null) AppContext.Resolve<ScreenStructureManager>().DestroyScreen();
        }
        catch (Exception error)
        {
            _logger.Warn("The screen could not be left in order", error);
        }
        DescriptorRegistry.Instance.Clear();
        AppContext.Clear();
        DestroyNow(Object);
    }
}
