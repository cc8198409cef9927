/*
 * Shows the remaining time and renews it whenever a minute has passed. KeepTime draws the text and
 * then schedules itself again until the panel is destroyed, while a change of language only
 * redraws it. Format is static because the invitation dialog shows the same text without a panel.
 */
namespace Noxel.Christmas.UI;

/// <summary>Shows how long the season still lasts. In the menu a click opens the season's dialog.</summary>
[UIController(PANEL_NAME)]
public sealed class ChristmasChallengeTimePanel : SceneComponent
{
    public const string PANEL_NAME = "ChristmassChallengeTime";

    private readonly Listening _listening = new();
    [Inject] private ChristmasChallengeService _challengeService = null!;
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    [Inject] private TimerService _timerService = null!;
    [Inject] private L10nService _l10nService = null!;
    [UITextBinding("ChallengeTime")] private TextBinding _time = null!;

    public bool CanClick { get; set; }
    public bool Active { get => Object.Active; set => Object.Active = value; }

    /// <summary>
    /// Seconds are dropped: 1 day, 2 hours, 5 minutes and 40 seconds give 1, 2 and 5.
    /// </summary>
    public static string Format(L10nService l10n, TimeSpan left) => l10n.Message("#season_time", new Dictionary<string, string>
    {
        ["days"] = $"{left.Days}",
        ["hours"] = $"{left.Hours}",
        ["minutes"] = $"{left.Minutes}",
    });

    protected override void OnDestroyed() => _listening.End();

    [UICreated]
    private void Init()
    {
        // Calls ShowTime, not KeepTime, which would start a second chain of timers.
        _listening.To<L10nEvent>(_l10nService, L10nEvent.LANG_CHANGED, _ => ShowTime());
        KeepTime();
    }

    /// <summary>
    /// With 2:30 left it waits 31 seconds and wakes at 1:59.
    /// </summary>
    private void KeepTime()
    {
        // The timer may fire after the panel is gone; returning here ends the chain.
        if (!Alive) return;
        ShowTime();
        // Waits until the minute is over, so that all panels show the same time.
        _timerService.Wait(_challengeService.GetRemainingTimeBeforeEndChallenge().Seconds + 1).Done(KeepTime);
    }

    private void ShowTime() => _time.Text = Format(_l10nService, _challengeService.GetRemainingTimeBeforeEndChallenge());

    [UIOnClick("ChristmasChallengeButton")]
    private void ChristmasChallenge()
    {
        if (CanClick) _dialogManager.Require().ShowModal<ChristmasProgressDialog>();
    }
}
