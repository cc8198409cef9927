namespace Noxel.Monitoring;

/// <summary>How far a run of the game has come. The numbers are the order.</summary>
public enum WatchdogStage
{
    IOC_INITED = 10,
    LOCAL_CONFIG_LOADED = 20,
    UI_INITED = 30,
    CONFIG_LOADED = 40,
    APP_SETTINGS_INITED = 50,
    AUTH_START = 60,
    AUTH_COMPLETE = 70,
    DESCRIPTORS_LOADED = 80,
    USER_INFO_LOADED = 90,
    GAME_START = 100,
    MENU_SCREEN_LOADING = 110,
    MENU_SCREEN_LOADED = 120,
    WORLD_LOADING = 130,
    WORLD_PREFAB_LOADED = 135,
    WORLD_CONTROLLERS_LOADED = 137,
    SESSION_SPAWN_START = 140,
    LOCATION_LOAD_COMPLETED = 150,
}

public static class WatchdogStageExtensions
{
    /// <summary>In camel case; empty for a number that is no stage.</summary>
    public static string GetName(this WatchdogStage stage) => Enum.GetName(stage)?.UnderscoreToCamelCase() ?? "";

    public static bool IsLastStage(this WatchdogStage stage) => stage == WatchdogStage.LOCATION_LOAD_COMPLETED;
}
