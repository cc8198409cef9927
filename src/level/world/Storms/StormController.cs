namespace Noxel.Location;

/// <summary>Lightning behind one window.</summary>
public sealed class StormController : StateObjectController
{
    /// <summary>Seconds in which the thunder fades when the player leaves its area, for example on his way to the cellar.</summary>
    private const float FadeTime = 0.8f;

    private StormModel _model = null!;
    private SoundSource? _thunder;
    private float _strength, _heard = 1;

    /// <summary>Whether the player is in the storm's area. Thunder rolls for seconds, so it has to fade if he leaves meanwhile.</summary>
    public bool Heard { get; set; } = true;

    public string StormId => _model.StormId;

    /// <summary>The whole seconds until the next try: at least the lower bound, and less than the upper one.</summary>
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

    /// <summary>Plans the next lightning of a storm. If it is planned already, its time stays.</summary>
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
        // Some scenes switch the house off, and it is destroyed before this service.
        if (_storms.Count == 0 || !_storms[0].StormControllers[0].Object.ActiveInScene) return;
        // A storm that was due is added again at the end of the list. This frame only looks at the entries before that.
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
            // Other storms that are due wait for the next frame.
            if (!strikes) return;
        }
    }

    protected override void OnDestroyed() => _listening.End();

    private void Hear(string stormId, bool heard) =>
        _world.Require().GetControllers<StormController>().FindAll(storm => storm.StormId == stormId).ForEach(storm => storm.Heard = heard);
}
