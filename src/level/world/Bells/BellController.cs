namespace Noxel.Location;

/// <summary>A bell that rings for a while after it was struck. The monster can hear it all that time.</summary>
public sealed class BellController : SelectableStateObjectController
{
    private float _restoreTime;

    /// <summary>When the bell was struck, in game time.</summary>
    public float StartRingTime { get; set; }

    public override void Init(StateModel model)
    {
        base.Init(model);
        _restoreTime = ((BellModel)model).RestoreTime;
    }

    public void RingBell() => StartRingTime = Clock.Time;

    protected override void OnUpdate()
    {
        if (ObjectState == DefaultState) return;
        DispatchNoizeLevel();
        if (ObjectState == ObjectState.ON && Clock.Time >= StartRingTime + _restoreTime) ChangeState(Object.Name, DefaultState);
    }
}

/// <summary>Strikes bells.</summary>
public sealed class BellService
{
    [Inject] private DefaultTransitionService _defaultTransitionService = null!;
    [Inject] private IoCProvider<NoxelWorld> _world = null!;

    public BellController? GetBellController(string bellId) => _world.Require().GetComponentByName<BellController>(bellId);

    public void RingBell(StateData stateData)
    {
        if (GetBellController(stateData.ObjectId) is not { } bell) return;
        _defaultTransitionService.ChangeCommonState(stateData);
        bell.RingBell();
    }
}
