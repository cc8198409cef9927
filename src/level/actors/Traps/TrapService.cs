namespace Noxel.Player;

/// <summary>Frees whom a trap holds: by his own taps, and before anything else gets hold of him.</summary>
public sealed class TrapService : GameEventDispatcher, IWorldServiceInitiable
{
    private readonly Listening _listening = new();
    [Inject] private IoCProvider<NoxelWorld> _noxelWorld = null!;

    /// <summary>What holds the player now.</summary>
    public IHolder? CurrentTrapController =>
        _noxelWorld.Require().FindThing<PrefabModel>(static thing => thing.Object.Get<IHolder>() is { Victim: PlayerController })?.Object.Get<IHolder>();

    public void Init()
    {
        var world = _noxelWorld.Require();
        _listening.To<TrapEvent>(world, TrapEvent.TRAP_CRITICAL_HIT, _ => Release());
        _listening.To<HitEvent>(world, HitEvent.BEFORE_HIT, _ => Release());
        // Another death must not leave him in the trap for the next day.
        _listening.To<PlayerEvent>(world, PlayerEvent.DIED, _ => Release());
    }

    public void UnlockTrap()
    {
        if (CurrentTrapController is not { } trap) return;
        trap.IncreaseCountClicks();
        if (trap.CanRelease()) trap.Release();
    }

    protected override void OnDestroyed() => _listening.End();

    private void Release() => CurrentTrapController?.Release();
}
