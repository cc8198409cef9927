/*
 * Fetches the remote configuration from the address that LocalConfigBootstrap has put into Config,
 * so that one must have finished first. StartLoading keeps the callbacks, listens for pauses and
 * starts a loader. A good answer fills Config and the log settings before the caller's callback
 * runs; a failure is logged and reported through the other callback.
 */
namespace Noxel;

/// <summary>Downloads the remote configuration. A pause of the game stops the download; afterwards it starts again.</summary>
public sealed class ConfigBootstrap
{
    private const string ItemId = "config";

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<ConfigBootstrap>();

    private Action _completeCallback = null!;
    private Action _errorCallback = null!;
    /// <summary>
    /// Null while no download runs, which is how OnGamePaused knows that it has to start one when
    /// the game continues.
    /// </summary>
    private MassLoader? _massLoader;

    public void StartLoading(Action completeCallback, Action errorCallback)
    {
        _completeCallback = completeCallback;
        _errorCallback = errorCallback;
        GameApplication.Instance.AddListener<GamePausedEvent>(GamePausedEvent.GAME_PAUSED, OnGamePaused);
        LoadConfig();
    }

    private void LoadConfig()
    {
        _massLoader = MassLoader.Create()
            .BaseUrl(Config.BaseUrl)
            .AddItem(ItemId, Config.TargetUrl, Config.WebConfig ? LoadingType.XML_CONFIG_WEB : LoadingType.XML_CONFIG);
        _massLoader.Start().Then(OnConfigLoadComplete).Then(_completeCallback).Catch(OnError).Done();
    }

    private void OnGamePaused(GamePausedEvent evt)
    {
        if (evt.PauseStatus)
        {
            _massLoader?.Stop();
            _massLoader = null;
        }
        else if (_massLoader == null)
        {
            LoadConfig();
        }
    }

    private void OnConfigLoadComplete(LoadingCollection items)
    {
        // A missing or empty answer is thrown, so that it ends in OnError like a failed download.
        if (items.GetItem<IConfigLoadingItem>(ItemId) is not { } item || item.IsEmpty())
            throw new InvalidDataException($"Config is empty at url '{Config.TargetUrl}'");
        _logger.Trace("Remote configuration loaded success");
        Config.Init(item.GetConfig());
        LoggerSettings.Apply(item.GetXml());
        End();
    }

    private void OnError(Exception error)
    {
        _logger.Error(LogRecord.Create($"Error at load config url={Config.BaseUrl}{Config.TargetUrl}")
            .Exception(error).Tag("ConfigLoadError", "true"));
        // Comes before the callback, so that a new StartLoading made there keeps its own listener
        // and loader.
        End();
        _errorCallback();
    }

    private void End()
    {
        _massLoader = null;
        GameApplication.Instance.RemoveListener<GamePausedEvent>(GamePausedEvent.GAME_PAUSED, OnGamePaused);
    }
}
