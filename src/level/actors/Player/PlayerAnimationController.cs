/*
 * Drives the player's Animator through two bool parameters. A Play method sets its parameter and
 * waits on the state it names; the matching Release method clears the parameter and heads back to
 * PlayerBase.
 */
namespace Noxel.Player;

/// <summary>Lets the player's body fall and get up.</summary>
public sealed class PlayerAnimationController : SceneComponent
{
    private const string PlayerDieStateName = "PlayerDie";
    private const string PlayerBaseStateName = "PlayerBase";
    private const string PlayerWakeUpName = "PlayerWakeUp";
    private const string PlayerWakeUpParam = "WakeUp";
    private const string DieParam = "Die";

    private Animator? _animator;

    private Animator Animator => _animator ??= Object.RequireComponent<Animator>();

    public IPromise PlayWakeUp() => ChangeBoolAnimatorParam(PlayerWakeUpParam, true, PlayerWakeUpName);

    public IPromise ReleasePlayWakeUp() => SwitchOffBoolParam(PlayerWakeUpParam);

    public IPromise PlayDeathAnimation() => ChangeBoolAnimatorParam(DieParam, true, PlayerDieStateName);

    public IPromise ReleaseDeathAnimation() => SwitchOffBoolParam(DieParam);

    /// <summary>
    /// A parameter that is already false resolves at once, so a release may come without a play
    /// before it and starts no transition.
    /// </summary>
    private IPromise SwitchOffBoolParam(string parameter) =>
        Animator.GetBool(parameter) ? ChangeBoolAnimatorParam(parameter, false, PlayerBaseStateName) : Promise.Resolved();

    private IPromise ChangeBoolAnimatorParam(string parameter, bool value, string stateName) =>
        AnimatorTween.Create(Object).SetBool(parameter, value, stateName);
}
