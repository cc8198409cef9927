namespace Noxel.Location;

/// <summary>The black screen between two days, with a text such as "Day 2" and advice from the player's last death.</summary>
[UIController("UI/Panel/Location/IterationPanel/pfIterationPanel@embeded")]
public sealed class IterationPanel : SceneComponent
{
    private const float ShowTime = 2;
    private const float ReadTime = 4;
    private static readonly int _show = Animator.Hash("Show");
    private static readonly int _hide = Animator.Hash("Hide");

    private readonly PromiseTimer _timer = new();
    [Inject] private L10nService _l10nService = null!;
    [Inject] private SessionRepository _sessionRepo = null!;
    [Inject] private AudioService _audioService = null!;
    [Inject] private IoCProvider<DeathLessonService> _deathLessonService = null!;
    [UITextBinding("IterationText")] private TextBinding _iterationText = null!;
    [UITextBinding("Lesson")] private TextBinding _lesson = null!;
    [UIComponentBinding("IterationText")] private Animator _animator = null!;

    /// <summary>Resolves when the text begins to fade. In the first days it includes a lesson from the last death; later that is a notification.</summary>
    public IPromise ShowPanel()
    {
        var session = _sessionRepo.Require();
        _iterationText.Text = DayText(_l10nService, session);
        var lesson = session.KnowsMornings ? "" : _deathLessonService.Require().Lesson;
        _lesson.Text = lesson;
        _animator.SetTrigger(_show);
        return _timer.WaitFor(ShowTime).Then(() => lesson.Length > 0 ? Read() : Promise.Resolved()).Then(() => _animator.SetTrigger(_hide));
    }

    public static string DayText(L10nService l10nService, GameSession session)
    {
        if (session.HasOption(LevelOption.ONE_LIFE)) return l10nService.Message("#pnlIteration_lblNumberDay_OnlyDay");
        if (session.IsUsedBonusLives()) return l10nService.Message("#pnlIteration_lblNumberDay_LastDay");
        // The game may have been saved after a death and before the next morning.
        var day = session.DayLost && session.IsPlayerAlive() ? session.DayCount + 1 : session.DayCount;
        return l10nService.Plural("#pnlIteration_lblCountDay", day, new Dictionary<string, string> { ["dayNumber"] = day.ToString() });
    }

    protected override void OnUpdate() => _timer.Tick(Clock.Delta);

    /// <summary>
    /// Gives the player time to read the lesson, which then isn't shown again. The house is heard meanwhile: so long a silence would seem to be a fault.
    /// </summary>
    private IPromise Read()
    {
        _deathLessonService.Require().TakeLesson();
        _audioService.UnMute();
        return _timer.WaitFor(ReadTime);
    }
}
