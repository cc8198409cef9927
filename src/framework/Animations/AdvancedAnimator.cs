namespace ZelkCommons.Animations;

/// <summary>
/// Belongs to the animator on the same object: it restores the parameters after the object was inactive,
/// and tells when states start and complete.
/// </summary>
public sealed class AdvancedAnimator : SceneComponent
{
    private readonly OrderedDictionary<string, AnimatorParamValue> _params = [];
    private readonly StateHandlers _stateStartHandlers = new();
    private readonly StateHandlers _stateCompleteHandlers = new();
    private List<string> _waitAnimationNames = [];
    private List<string> _waiting = [];
    private Animator? _animator;
    private int _prevStateId;
    private string _prevStateName = "";

    /// <summary>States whose start halts the animator.</summary>
    public List<string> WaitAnimationNames
    {
        get => _waitAnimationNames;
        set
        {
            _waitAnimationNames = value;
            WaitForStates();
        }
    }

    public bool IsActive => Animator is { Controller: not null, Enabled: true } && Object.ActiveInScene;

    // Looked up at the first use, because other components may call this one before it has run OnCreated.
    private Animator? Animator => _animator ??= Object.Get<Animator>();

    /// <summary>Sets the parameter, and switches the animator on.</summary>
    public void SetParam(AnimatorParamValue value)
    {
        _params[value.Name] = value;
        if (Animator is not { } animator) return;
        animator.Enabled = true;
        animator.SetParam(value);
    }

    public void SetFloat(string name, float value) => SetParam(AnimatorParamValue.CreateFloatParam(name, value));

    public void SetInteger(string name, int value) => SetParam(AnimatorParamValue.CreateIntParam(name, value));

    public void SetBool(string name, bool value) => SetParam(AnimatorParamValue.CreateBoolParam(name, value));

    public void SetTrigger(string name) => SetParam(AnimatorParamValue.CreateTriggerParam(name, true));

    public void ResetTrigger(string name) => SetParam(AnimatorParamValue.CreateTriggerParam(name, false));

    /// <summary>Back to the start state, with all parameters forgotten.</summary>
    public void ResetVars()
    {
        Animator?.Rebind();
        _params.Clear();
    }

    /// <summary>Called once for each entry into the state, when the transition into it is over.</summary>
    public void RegisterStateStartHandler(string state, Action callback) => _stateStartHandlers.Add(state, callback);

    public void UnregisterStateStartHandler(string state, Action callback) => _stateStartHandlers.Remove(state, callback);

    /// <summary>Called in every frame once the state has played to its end, until the state is left or the callback is removed.</summary>
    public void RegisterStateCompleteHandler(string state, Action callback) => _stateCompleteHandlers.Add(state, callback);

    public void UnregisterStateCompleteHandler(string state, Action callback) => _stateCompleteHandlers.Remove(state, callback);

    public bool HasAnimationParam(string name) => Animator?.Params.Any(param => param.Name == name) ?? false;

    protected override void OnCreated() => WaitForStates();

    protected override void OnEnabled()
    {
        _prevStateId = 0;
        _prevStateName = "";
        if (Animator is not { } animator) return;
        animator.Enabled = true;
        foreach (var value in _params.Values) animator.SetParam(value);
    }

    protected override void OnUpdate()
    {
        if (!IsActive) return;
        var (state, inTransition) = (_animator!.Current, _animator.InTransition);
        var isOther = state.FullHash != _prevStateId;
        var name = isOther ? NameOf(state) : _prevStateName;
        if (isOther && !inTransition) _stateStartHandlers.Call(name);
        if (isOther || state.Time >= 1) _stateCompleteHandlers.Call(_prevStateName);
        if (inTransition) return;
        _prevStateId = state.FullHash;
        _prevStateName = name;
    }

    private string NameOf(AnimatorState state) =>
        _stateStartHandlers.NameOf(state) is { Length: > 0 } name ? name : _stateCompleteHandlers.NameOf(state);

    private void WaitForStates()
    {
        foreach (var state in _waiting) UnregisterStateStartHandler(state, Halt);
        _waiting = [.. _waitAnimationNames];
        foreach (var state in _waiting) RegisterStateStartHandler(state, Halt);
    }

    private void Halt()
    {
        if (Animator is { } animator) animator.Enabled = false;
    }
}
