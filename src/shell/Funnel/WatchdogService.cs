
namespace Noxel.Monitoring;

/// <summary>Reports each stage once in a run, so that the collector sees where runs end.</summary>
public sealed class WatchdogService
{
    [Inject] private OvrinClient _ovrinClient = null!;
    [Inject] private MonitoringRepository _monitoringRepository = null!;
    [Inject] private NetworkAccessService _networkAccessService = null!;

    /// <summary>The last stage that was sent while there was a network; 0 before the first.</summary>
    public int LastStage { get; private set; }

    public void CompleteStage(WatchdogStage stage)
    {
        if ((int)stage > LastStage) SendEvent(stage);
    }

    private void SendEvent(WatchdogStage stage)
    {
        var info = _monitoringRepository.Get();
        _ovrinClient.Point("watchdog.load")
            .Tag("stage", stage.GetName())
            .Tag("funnel", ((int)stage).ToString())
            .Tag("runId", (info?.RunId ?? 0).ToString())
            .Tag("completeRunId", (info?.CompleteRunId ?? 0).ToString())
            .Field("funnel", (int)stage)
            .Send();
        if (!_networkAccessService.IsInternetReachability()) return;
        LastStage = (int)stage;
        if (!stage.IsLastStage() || info == null) return;
        info.CompleteRunId++;
        _monitoringRepository.Set(info);
    }
}
