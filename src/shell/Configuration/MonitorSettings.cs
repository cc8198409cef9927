namespace Noxel.Monitoring;

/// <summary>How long the picture must stand still until the game counts as frozen.</summary>
public sealed record AnrMonitorSettings(int SleepTimeMs, float AnrTimeout, float AnrTimeoutCritical);

/// <summary>When the frame rate counts as too low. Times are in seconds.</summary>
public sealed class LowFpsMonitorSettings(int minFpsWarning, int delayToMeasure, int minFpsPeriod, string ignoredFpsDevices)
{
    public int MinFpsWarning { get; } = minFpsWarning;
    public int DelayToMeasure { get; } = delayToMeasure;
    public int MinFpsPeriod { get; } = minFpsPeriod;

    /// <summary>Models of devices that are known to be slow.</summary>
    public IReadOnlyList<string> IgnoredFpsDevices { get; } = ignoredFpsDevices.Length == 0 ? [] : ignoredFpsDevices.Split(';');
}
