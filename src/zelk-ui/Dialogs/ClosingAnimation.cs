namespace ZelkUI.Dialog.Ui;

/// <summary>Plays the closing animation of a view. If the animation doesn't end in time, the view is closed anyway, or the input would stay locked.</summary>
internal static class ClosingAnimation
{
    private const string Trigger = "Close";
    private const float LongestSeconds = 3;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger(nameof(ClosingAnimation));

    /// <summary>A view without such an animation is closed at once.</summary>
    public static void Play(AdvancedAnimator? animator, string state, Action callback)
    {
        if (animator is not { IsActive: true } || !animator.HasAnimationParam(Trigger)
            || animator.Object.Get<Animator>()?.Controller?.HasState(state) != true)
        {
            callback();
            return;
        }
        var ended = false;
        animator.RegisterStateCompleteHandler(state, End);
        animator.SetTrigger(Trigger);
        EndLate();

        void End()
        {
            if (ended) return;
            ended = true;
            animator.UnregisterStateCompleteHandler(state, End);
            callback();
        }

        async void EndLate()
        {
            await Frames.Real(LongestSeconds);
            if (!ended && animator.Alive) _logger.Warn($"'{animator.Name}' never came to the end of '{state}'");
            End();
        }
    }
}
