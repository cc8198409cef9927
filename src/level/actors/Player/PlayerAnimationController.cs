namespace Noxel.Player;

/// <summary>Lets the body fall and get up.</summary>
public sealed class PlayerAnimationController : SceneComponent
{
    private const string PLAYER_DIE_STATE_NAME = "PlayerDie";
    private const string PLAYER_BASE_STATE_NAME = "PlayerBase";
    private const string PLAYER_WAKE_UP_NAME = "PlayerWakeUp";
    private const string PLAYER_WAKE_UP_PARAM = "WakeUp";
    private const string DIE_PARAM = "Die";

    private Animator? _animator;

    private Animator Animator => _animator ??= Object.RequireComponent<Animator>();

    public IPromise PlayWakeUp() => ChangeBoolAnimatorParam(PLAYER_WAKE_UP_PARAM, true, PLAYER_WAKE_UP_NAME);

    public IPromise ReleasePlayWakeUp() => SwitchOffBoolParam(PLAYER_WAKE_UP_PARAM);

    public IPromise PlayDeathAnimation() => ChangeBoolAnimatorParam(DIE_PARAM, true, PLAYER_DIE_STATE_NAME);

    public IPromise ReleaseDeathAnimation() => SwitchOffBoolParam(DIE_PARAM);

    private IPromise SwitchOffBoolParam(string parameter) =>
        Animator.GetBool(parameter) ? ChangeBoolAnimatorParam(parameter, false, PLAYER_BASE_STATE_NAME) : Promise.Resolved();

    private IPromise ChangeBoolAnimatorParam(string parameter, bool value, string stateName) =>
        AnimatorTween.Create(Object).SetBool(parameter, value, stateName);
}
