namespace Noxel.Location;

/// <summary>Lightning behind one window.</summary>
public sealed class StormController : StateObjectController
{
    /// <summary>Seconds on the way into the cellar until one no longer hears it.</summary>
    private const float FadeTime = 0.8f;

    private StormModel _model = null!;
    private SoundSource? _thunder;
    private float _strength, _heard = 1;

    /// <summary>Off where one knows nothing of the storm: thunder rolls on for seconds.</summary>
    public bool Heard { get; set; } = true;

    public string StormId => _model.StormId;

    /// <summary>Whole seconds to the next try: the least, and the first that is too many.</summary>
    public int LowerBoundTimeout => _model.LowerBoundTimeout;
    public int UpperBoundTimeout => _model.UpperBoundTimeout;
    public float ProbabilityTurnOnStorm => _model.ProbabilityTurnOnStorm;

    public override void Init(StateModel model)
    {
        _model = (StormModel)model;
        base.Init(model);
        _thunder = Object.Get<SoundSource>();
        _strength = _thunder?.Volume ?? 0;
    }

    public bool IsRightState() => GetNextState(ObjectState) == _model.OnState;

    public void TurnOnStorm()
    {
        if (IsRightState()) MoveToNextState();
    }

    protected override void OnUpdate()
    {
        if (_thunder == null || _heard == (Heard ? 1 : 0)) return;
        _heard = Math.Clamp(_heard + (Heard ? Clock.Delta : -Clock.Delta) / FadeTime, 0, 1);
        _thunder.Volume = _strength * _heard;
    }
}

/// <summary>Lets lightning strike from time to time in the areas where the player is.</summary>
public sealed class StormService : SceneComponent, IWorldServiceInitiable
{
    private sealed record StormData(string StormId, List<StormController> StormControllers, float StartTimeBeforeStorm, float StormTimeout);

    private readonly Listening _listening = new();
    private readonly List<StormData> _storms = [];
    [Inject] private IoCProvider<NoxelWorld> _world = null!;

    public void Init()
    {
        _listening.To<TriggerEvent>(_world.Require(), TriggerEvent.ENTERED_TRIGGER, evt =>
        {
            if (evt.TriggerType != TriggerType.STORM) return;
            CreateStorm(evt.TriggerId);
            Hear(evt.TriggerId, true);
        });
        _listening.To<TriggerEvent>(_world.Require(), TriggerEvent.RELEASED_TRIGGER, evt =>
        {
            if (evt.TriggerType != TriggerType.STORM) return;
            RemoveStorm(evt.TriggerId);
            Hear(evt.TriggerId, false);
        });
    }

    /// <summary>One that is on its way already keeps its time.</summary>
    public void CreateStorm(string stormId)
    {
        if (_storms.Exists(storm => storm.StormId == stormId)) return;
        var group = _world.Require().GetControllers<StormController>().FindAll(storm => storm.StormId == stormId);
        if (group.Count == 0) return;
        var timeout = group[0].LowerBoundTimeout + Rng.Below(group[0].UpperBoundTimeout - group[0].LowerBoundTimeout);
        _storms.Add(new StormData(stormId, group, Clock.Time, timeout));
    }

    public void RemoveStorm(string stormId) => _storms.RemoveAll(storm => storm.StormId == stormId);

    protected override void OnUpdate()
    {
        // The house sleeps behind some scenes, and goes before this does.
        if (_storms.Count == 0 || !_storms[0].StormControllers[0].Object.ActiveInScene) return;
        // One that is created anew goes to the end of the list and waits there for another frame.
        var waiting = 0;
        for (var left = _storms.Count; left > 0; left--)
        {
            var storm = _storms[waiting];
            if (Clock.Time < storm.StartTimeBeforeStorm + storm.StormTimeout)
            {
                waiting++;
                continue;
            }
            var strikes = Rng.Below(100) <= storm.StormControllers[0].ProbabilityTurnOnStorm * 100;
            if (strikes) storm.StormControllers.ForEach(controller => controller.TurnOnStorm());
            RemoveStorm(storm.StormId);
            CreateStorm(storm.StormId);
            // Others that are due wait for the next frame.
            if (!strikes) return;
        }
    }

    protected override void OnDestroyed() => _listening.End();

    private void Hear(string stormId, bool heard) =>
        _world.Require().GetControllers<StormController>().FindAll(storm => storm.StormId == stormId).ForEach(storm => storm.Heard = heard);
}
