namespace Noxel.Player;

/// <summary>Plays a morning step by step, until it is over or the player has had enough of it.</summary>
public sealed class Waking : SceneComponent
{
    private static readonly Key[] _enough = [PlayerKeys.Use, Key.Space, PlayerKeys.Pause, Key.MouseLeft];

    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    private Promise? _morning;
    private bool _hadEnough;

    /// <summary>The player isn't on his feet yet.</summary>
    public bool Lasts => _morning is { Settled: false };

    /// <summary>Steps that the player doesn't wait for are never begun. Another morning takes the place of one that still lasts.</summary>
    public IPromise Play(params Func<IPromise>[] steps)
    {
        var morning = _morning = new Promise();
        _hadEnough = false;
        Go(0);
        return morning;

        void Go(int step)
        {
            if (morning.Settled || _morning != morning) return;
            if (step == steps.Length) morning.Resolve();
            else Promise.Resolved().Then(steps[step]).Done(() => Go(step + 1), morning.Reject);
        }
    }

    /// <summary>He dies in the middle of it.</summary>
    public void Forget() => _morning = null;

    protected override void OnUpdate()
    {
        if (!Lasts) return;
        // A frame later, the key means nothing to the house any more.
        if (_hadEnough) _morning!.Resolve();
        else _hadEnough = Camera.Ready && Clock.TimeScale > 0 && !_dialogManager.Require().HasAnyDialog() && Array.Exists(_enough, Keys.WentDown);
    }
}
