namespace Noxel.Settings.UI;

/// <summary>Opens the pause menu when the player pauses a level.</summary>
public sealed class PauseMenu : IConfigurable
{
    [Inject] private PauseService _pauseService = null!;
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;

    public void Configure() =>
        _pauseService.AddListener<PauseEvent>(PauseEvent.PAUSED_BY_PLAYER, _ => _dialogManager.Require().Show<PlayerSettingsGameDialog>());
}
