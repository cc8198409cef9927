namespace Noxel.Monitoring;

public static class WatchdogStageExtensions
{
    /// <summary>In camel case; empty for a number that is no stage.</summary>
    public static string GetName(this WatchdogStage stage) => Enum.GetName(stage)?.UnderscoreToCamelCase() ?? "";

    public static bool IsLastStage(this WatchdogStage stage) => stage == WatchdogStage.LOCATION_LOAD_COMPLETED;
}
