namespace Noxel.Player;

/// <summary>Plays a morning step by step, until it is over or the player skips the rest.</summary>
public sealed class Waking : SceneComponent
{
    private static readonly Key[] _skipKeys = [PlayerKeys.Use, Key.Space, PlayerKeys.Pause, Key.MouseLeft];

    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    private Promise? _morning;
    private bool _skipped;

    /// <summary>True until the player is on his feet.</summary>
    public bool Lasts => _morning is { Settled: false };

    /// <summary>Plays the steps one after the other. Once the player skips, no further step begins. A new morning replaces one that still plays.</summary>
    public IPromise Play(params Func<IPromise>[] steps)
    {
        var morning = _morning = new Promise();
        _skipped = false;
        Go(0);
        return morning;

        void Go(int step)
        {
            if (morning.Settled || _morning != morning) return;
            if (step == steps.Length) morning.Resolve();
            else Promise.Resolved().Then(steps[step]).Done(() => Go(step + 1), morning.Reject);
        }
    }

    /// <summary>Drops the morning when the player dies in the middle of it.</summary>
    public void Forget() => _morning = null;

    protected override void OnUpdate()
    {
        if (!Lasts) return;
        // The morning ends a frame after the key was pressed, so that the same press doesn't also do something in the house.
        if (_skipped) _morning!.Resolve();
        else _skipped = Camera.Ready && Clock.TimeScale > 0 && !_dialogManager.Require().HasAnyDialog() && Array.Exists(_skipKeys, Keys.WentDown);
    }
}
