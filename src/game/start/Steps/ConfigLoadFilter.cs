/*
 * Starts loading the configuration and continues in one of two callbacks: OnLoaded goes on or asks
 * for an update, OnError ends the start.
 */
namespace Noxel.Filter;

/// <summary>Loads the remote configuration.</summary>
public sealed class ConfigLoadFilter : IAppFilter
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<ConfigLoadFilter>();

    [Inject] private BadWordService _badWordService = null!;
    [Inject] private OvrinClient _ovrinClient = null!;
    [Inject] private LinkService _linkService = null!;
    [Inject] private WatchdogService _watchdogService = null!;
    private AppFilterChain _chain = null!;

    public void Run(AppFilterChain chain)
    {
        // Kept before loading starts, because the callbacks aren't given the chain.
        _chain = chain;
        _badWordService.Configure("Configs/BadWordConfig");
        new ConfigBootstrap().StartLoading(OnLoaded, OnError);
    }

    private void OnLoaded()
    {
        // A version that is too old stops here, before the metrics are set up and the stage is
        // completed. Fail also gets the action that leads to the store.
        if (Config.NeedUpdate)
        {
            _chain.Fail(new StartException("#error_invalid_version"), _linkService.NavigateToStore);
            return;
        }
        MetricsSettings.Apply(_ovrinClient);
        _watchdogService.CompleteStage(WatchdogStage.CONFIG_LOADED);
        _chain.Next();
    }

    private void OnError()
    {
        _logger.Error(LogRecord.Create("Error at load config happens. See previous logs.").Tag("ConfigLoadError", "true"));
        _chain.Fail(new StartException("#apiError_loadConfig"));
    }
}
