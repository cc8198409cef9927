namespace Noxel;

/// <summary>The window was minimised or restored.</summary>
public sealed class GamePausedEvent(bool pauseStatus) : GameEvent(GAME_PAUSED)
{
    public const string GAME_PAUSED = "gamePausedEvent";

    public bool PauseStatus { get; } = pauseStatus;
}
