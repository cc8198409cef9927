/*
 * Follows the trap events of the world: capture and progress show the button and the bar, release
 * hides them. A click goes to TrapService, and its effect comes back through those events.
 */
namespace Noxel.Location;

/// <summary>Shows the button with which the player frees himself from a trap, and his progress.</summary>
[UIController("UI/Panel/Location/pfMiddlePanel@embeded")]
public sealed class MiddlePanel : SceneComponent
{
    private readonly Listening _listening = new();
    [Inject] private IoCProvider<NoxelWorld> _world = null!;
    [Inject] private TrapService _trapService = null!;
    [UIComponentBinding("pfTrapUnlockProgressBar")] private FilledImageProgressBar _progressBar = null!;
    [UIObjectBinding("pfTrapUnlockButton")] private SceneObject _unlockButton = null!;

    protected override void OnDestroyed() => _listening.End();

    [UICreated]
    private void Init()
    {
        var world = _world.Require();
        _listening.To<TrapEvent>(world, TrapEvent.TRAP_CAPTURED, _ => Show(true));
        _listening.To<TrapEvent>(world, TrapEvent.TRAP_UNLOCK_PROGRESS, evt =>
        {
            Show(true);
            // The cast drops any fraction, so 42.9 would be shown as 42.
            _progressBar.Progress = (int)evt.UnlockProgress;
        });
        _listening.To<TrapEvent>(world, TrapEvent.TRAP_RELEASED, _ =>
        {
            // Emptied before hiding, so that the next trap doesn't start with the old progress.
            _progressBar.SetProgressImmediately(0);
            Show(false);
        });
        // The player may already be trapped when the panel is created, and that event won't come
        // again.
        Show(_trapService.CurrentTrapController != null);
    }

    [UIOnClick("pfTrapUnlockButton")]
    private void OnUnlockClick() => _trapService.UnlockTrap();

    private void Show(bool on) => _unlockButton.Active = _progressBar.Object.Active = on;
}
