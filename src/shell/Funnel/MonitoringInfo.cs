namespace Noxel.Monitoring;

/// <summary>Counts the runs of the game on this device.</summary>
public sealed class MonitoringInfo
{
    /// <summary>The number of the current run.</summary>
    public int RunId { get; set; }

    /// <summary>How many runs came as far as a level.</summary>
    public int CompleteRunId { get; set; }
}

public sealed class MonitoringRepository() : DereDud.Repository.LocalPrefsSingleRepository<MonitoringInfo>("monitoringInfo");
