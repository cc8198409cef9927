/*
 * Lights up windows at random times while the player is inside a storm area. Entering a trigger of
 * type STORM starts a countdown for the windows with that StormId, and leaving it drops the
 * countdown. When the time is up, one draw decides for the whole group, and a new countdown takes
 * the place of the old. Init must run first, as it sets up the trigger listeners.
 */
using Engine;
using IoC.Attribute;
using IoC.Util;
using Noxel.Location.Event;
using Noxel.Location.Model;
using ZelkCommons.Event;

namespace Noxel.Location;

/// <summary>Lightning behind one window.</summary>
public sealed class StormController : StateObjectController
{
    private StormModel _model = null!;

    public string StormId => _model.StormId;

    public override void Init(StateModel model)
    {
        _model = (StormModel)model;
        base.Init(model);
    }

    /// <summary>
    /// Only a window whose next state is OnState may step on; otherwise TurnOnStorm could move a
    /// lit window out of that state.
    /// </summary>
    public bool IsRightState() => GetNextState(ObjectState) == _model.OnState;

    public void TurnOnStorm()
    {
        if (IsRightState()) MoveToNextState();
    }

    /// <summary>Seconds to the next try.</summary>
    public int DrawTimeout() => Random.Shared.Next(_model.LowerBoundTimeout, _model.UpperBoundTimeout);

    public bool DrawStrike() => Random.Shared.Next(100) <= _model.ProbabilityTurnOnStorm * 100;
}

/// <summary>Lets lightning strike from time to time in the areas where the player is.</summary>
public sealed class StormService : SceneComponent, IWorldServiceInitiable
{
    /// <summary>
    /// The start is the clock time at which the countdown began: a start of 100 and a timeout of 8
    /// come due at 108.
    /// </summary>
    private sealed record StormData(List<StormController> Storms, float StartTimeBeforeStorm, int StormTimeout);

    private readonly Listening _listening = new();
    private readonly Dictionary<string, StormData> _storms = [];
    [Inject] private IoCProvider<NoxelWorld> _world = null!;

    public void Init()
    {
        _listening.To<TriggerEvent>(_world.Require(), TriggerEvent.ENTERED_TRIGGER, evt =>
        {
            if (evt.TriggerType == TriggerType.STORM) CreateStorm(evt.TriggerId);
        });
        _listening.To<TriggerEvent>(_world.Require(), TriggerEvent.RELEASED_TRIGGER, evt =>
        {
            if (evt.TriggerType == TriggerType.STORM) RemoveStorm(evt.TriggerId);
        });
    }

    public void CreateStorm(string stormId)
    {
        var storms = _world.Require().GetControllers<StormController>().FindAll(storm => storm.StormId == stormId);
        // An area without windows gets no entry, so Storms[0] exists for each entry. A running
        // countdown is not started anew.
        if (storms.Count > 0 && !_storms.ContainsKey(stormId)) _storms.Add(stormId, new StormData(storms, Clock.Time, storms[0].DrawTimeout()));
    }

    public void RemoveStorm(string stormId) => _storms.Remove(stormId);

    protected override void OnUpdate()
    {
        if (_storms.Count == 0) return;
        // Works on a copy, as the body removes and adds entries.
        foreach (var (id, data) in _storms.ToList())
        {
            if (Clock.Time < data.StartTimeBeforeStorm + data.StormTimeout) continue;
            var strikes = data.Storms[0].DrawStrike();
            if (strikes) data.Storms.ForEach(storm => storm.TurnOnStorm());
            // Removal must come first, because CreateStorm leaves an id alone that is still
            // present.
            RemoveStorm(id);
            CreateStorm(id);
            if (!strikes) return;
        }
    }

    protected override void OnDestroyed() => _listening.End();
}
