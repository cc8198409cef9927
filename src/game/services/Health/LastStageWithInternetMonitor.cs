/*
 * Looks at the network every two seconds through a chain of one-shot timers. Once a look has found
 * it unreachable, the next look that finds it reachable sends a metric with the watchdog's last
 * stage, and the chain ends.
 */
namespace Noxel.Monitoring;

/// <summary>When a lost network is back, reports once which stage the game had reached before the loss.</summary>
public sealed class LastStageWithInternetMonitor : IConfigurable
{
    private const float SecondsBetweenLooks = 2;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<LastStageWithInternetMonitor>();

    [Inject] private WatchdogService _watchdogService = null!;
    [Inject] private OvrinClient _ovrinClient = null!;
    [Inject] private NetworkAccessService _networkAccessService = null!;
    [Inject] private TimerService _timerService = null!;
    private bool _needToSend;

    public void Configure() => Watch();

    private void Watch() => _timerService.Wait(SecondsBetweenLooks).Done(() =>
    {
        var reachable = _networkAccessService.IsInternetReachability();
        // This branch starts no new timer, which is what limits the report to one.
        if (reachable && _needToSend) Send();
        else
        {
            // The flag is only ever raised here: with looks of reachable, unreachable, reachable
            // it goes false, true, and the third look sends.
            _needToSend |= !reachable;
            Watch();
        }
    });

    private void Send()
    {
        _logger.Debug("Internet appear  againe. Send To server ");
        var stage = _watchdogService.LastStage;
        _ovrinClient.Point("net.connected")
            .Tag("lastStageWithInternet", ((WatchdogStage)stage).GetName())
            .Field("lastStageWithInternet", stage)
            .Send();
    }
}
