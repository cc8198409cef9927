namespace Noxel.Monster;

/// <summary>A rat that guards its place. Fed from its dish, it leaves it for good.</summary>
public sealed class RatController : SelectableStateObjectController
{
    private const string ATTACK_STATE_NAME = "RatAttack";
    private const string EATING_STATE_NAME = "RatEating";
    private const string BASE_STATE_NAME = "RatBase";
    private const string IDLE_STATE_NAME = "RatIdle";
    private const string DIE_STATE_NAME = "RatDie";
    private const string WALKING_STATE_NAME = "RatWalking";
    private const string ATTACK_TRIGGER = "Attack";
    private const string EATING_TRIGGER = "Eating";
    private const string DIE_TRIGGER = "Die";
    private const string IDLE_PARAM_NAME = "Idle";
    private const string WALKING_PARAM_NAME = "Walking";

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
        Object.Add<RatBrain>();
    }

    public void Squeak() => Object.RequireComponent<SoundExtensionComponent>().PlaySound(Random.Shared.Next(2) == 0 ? "Audio/Sound/Rat1" : "Audio/Sound/Rat3");

    public IPromise Idle()
    {
        ApplyDefaultRotation().Done();
        return ChangeBoolAnimatorParam(IDLE_PARAM_NAME, true, IDLE_STATE_NAME);
    }

    public IPromise StopIdle() => ChangeBoolAnimatorParam(IDLE_PARAM_NAME, false, BASE_STATE_NAME);

    public IPromise Attack(Vector3 point) => StopIdle().Then(() => LookAt(point)).Then(() => ApplyAnimationTrigger(ATTACK_TRIGGER, ATTACK_STATE_NAME));

    public IPromise MoveToPoint(Vector3 point)
    {
        FreeWay();
        NavMeshAgentEnabled = true;
        return StopIdle().Then(() =>
        {
            _navMeshAgent.Destination = point;
            return ChangeBoolAnimatorParam(WALKING_PARAM_NAME, true, WALKING_STATE_NAME);
        });
    }

    public IPromise Stop() => ChangeBoolAnimatorParam(WALKING_PARAM_NAME, false, BASE_STATE_NAME);

    public IPromise Eat() => StopIdle().Then(() => ApplyAnimationTrigger(EATING_TRIGGER, EATING_STATE_NAME));

    public IPromise Die() => StopIdle().Then(() =>
    {
        ChangeState(Object.Name, ObjectState.OFF);
        FreeWay();
        return ApplyAnimationTrigger(DIE_TRIGGER, DIE_STATE_NAME);
    });

    public void Deactivate() => NavMeshAgentEnabled = false;

    /// <summary>Called by its bite.</summary>
    public void OnAttack() => Dispatch(new HitEvent(HitEvent.HIT, Object));

    /// <summary>Called when the food is eaten.</summary>
    public void OnRatEat()
    {
        if (_model.RatFood.OrNull() is { } food) food.Active = false;
    }

    public IPromise LookAt(Vector3 point)
    {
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

    private void FreeWay()
    {
        if (_model.BlockedObstacles.OrNull() is { } obstacle) obstacle.Active = false;
    }
}
