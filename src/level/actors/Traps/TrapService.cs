namespace Noxel.Player;

/// <summary>Frees the player from a trap: by his own taps, and when something else strikes him.</summary>
public sealed class TrapService : GameEventDispatcher, IWorldServiceInitiable
{
    private readonly Listening _listening = new();
    [Inject] private IoCProvider<NoxelWorld> _noxelWorld = null!;

    /// <summary>The trap that holds the player at present.</summary>
    public IHolder? CurrentTrapController =>
        _noxelWorld.Require().FindThing<PrefabModel>(static thing => thing.Object.Get<IHolder>() is { Victim: PlayerController })?.Object.Get<IHolder>();

    public void Init()
    {
        var world = _noxelWorld.Require();
        _listening.To<TrapEvent>(world, TrapEvent.TRAP_CRITICAL_HIT, _ => Release());
        _listening.To<HitEvent>(world, HitEvent.BEFORE_HIT, _ => Release());
        // A player who dies of something else must not begin the next day in the trap.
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
