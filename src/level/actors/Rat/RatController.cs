/*
 * Carries out what RatBrain decides: it turns the rat, sends it along the navigation mesh and
 * plays its animations. Init adds the brain, which then calls the actions here. Attack,
 * MoveToPoint, Eat and Die first leave the idle state through StopIdle and chain the next step to
 * its promise, while OnAttack and OnRatEat are called from within the animations.
 */
namespace Noxel.Monster;

/// <summary>A rat that blocks a way. Once its dish is filled, it leaves its place for good.</summary>
public sealed class RatController : SelectableStateObjectController
{
    private const string AttackStateName = "RatAttack";
    private const string EatingStateName = "RatEating";
    private const string BaseStateName = "RatBase";
    private const string IdleStateName = "RatIdle";
    private const string DieStateName = "RatDie";
    private const string WalkingStateName = "RatWalking";
    private const string AttackTrigger = "Attack";
    private const string EatingTrigger = "Eating";
    private const string DieTrigger = "Die";
    private const string IdleParamName = "Idle";
    private const string WalkingParamName = "Walking";

    [InjectComponent] private NavAgent _navMeshAgent = null!;
    private RatModel _model = null!;
    private Quaternion _initRotation;

    public bool AteFromDish { get; set; }

    public bool NavMeshAgentEnabled
    {
        get => _navMeshAgent.Enabled;
        set => _navMeshAgent.Enabled = value;
    }

    public override void Init(StateModel model)
    {
        this.InjectComponents();
        _initRotation = Transform.LocalRotation;
        _model = (RatModel)model;
        base.Init(model);
        // Comes last, because the brain calls back into this controller, which needs its agent,
        // model and starting rotation by then.
        Object.Add<RatBrain>();
    }

    public void Squeak() => Object.RequireComponent<SoundExtensionComponent>().PlaySound(Random.Shared.Next(2) == 0 ? "Audio/Sound/Rat1" : "Audio/Sound/Rat3");

    public IPromise Idle()
    {
        ApplyDefaultRotation().Done();
        return ChangeBoolAnimatorParam(IdleParamName, true, IdleStateName);
    }

    public IPromise StopIdle() => ChangeBoolAnimatorParam(IdleParamName, false, BaseStateName);

    public IPromise Attack(Vector3 point) => StopIdle().Then(() => LookAt(point)).Then(() => ApplyAnimationTrigger(AttackTrigger, AttackStateName));

    /// <summary>
    /// The promise follows the walking animation, not the arrival, so the caller has to check the
    /// distance itself. The agent must be enabled before it is given a destination.
    /// </summary>
    public IPromise MoveToPoint(Vector3 point)
    {
        FreeWay();
        NavMeshAgentEnabled = true;
        return StopIdle().Then(() =>
        {
            _navMeshAgent.Destination = point;
            return ChangeBoolAnimatorParam(WalkingParamName, true, WalkingStateName);
        });
    }

    /// <summary>
    /// Ends only the walking animation. The agent stays enabled until Deactivate.
    /// </summary>
    public IPromise Stop() => ChangeBoolAnimatorParam(WalkingParamName, false, BaseStateName);

    public IPromise Eat() => StopIdle().Then(() => ApplyAnimationTrigger(EatingTrigger, EatingStateName));

    public IPromise Die() => StopIdle().Then(() =>
    {
        ChangeState(Object.Name, ObjectState.OFF);
        // A rat that already stood at its dish has never called MoveToPoint, so the way may still
        // be blocked here.
        FreeWay();
        return ApplyAnimationTrigger(DieTrigger, DieStateName);
    });

    public void Deactivate() => NavMeshAgentEnabled = false;

    /// <summary>Called by the animation at the moment of the bite.</summary>
    public void OnAttack() => Dispatch(new HitEvent(HitEvent.HIT, Object));

    /// <summary>Called by the animation when the food is eaten.</summary>
    public void OnRatEat()
    {
        if (_model.RatFood.OrNull() is { } food) food.Active = false;
    }

    public IPromise LookAt(Vector3 point)
    {
        // Taking the rat's own height keeps it level: for a rat at height 0.2 and a player at 1,
        // it looks at a point at 0.2.
        Transform.LookAt(point with { Y = Transform.Position.Y });
        return Promise.Resolved();
    }

    public IPromise ApplyDefaultRotation()
    {
        Transform.LocalRotation = _initRotation;
        return Promise.Resolved();
    }

    public IPromise ChangeBoolAnimatorParam(string param, bool value, string stateName) =>
        AnimatorTween.Create(Object).SetBool(param, value, stateName);

    public IPromise ApplyAnimationTrigger(string triggerName, string stateName) => AnimatorTween.Create(Object).Trigger(triggerName, stateName);

    /// <summary>
    /// Does nothing without an obstacle and may be called again, as happens when the rat walks
    /// first and dies later.
    /// </summary>
    private void FreeWay()
    {
        if (_model.BlockedObstacles.OrNull() is { } obstacle) obstacle.Active = false;
    }
}
