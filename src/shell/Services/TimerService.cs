namespace Noxel.Core.Service;

/// <summary>Waits in real time, so also while the game is paused.</summary>
public sealed class TimerService : SceneComponent
{
    private readonly PromiseTimer _timer = new();

    public IPromise Wait(float seconds) => _timer.WaitFor(seconds);

    /// <summary>Rejects a wait with <see cref="PromiseCancelled"/>.</summary>
    public void Cancel(IPromise promise) => _timer.Cancel(promise);

    protected override void OnUpdate() => _timer.Tick(Clock.RealDelta);
}
