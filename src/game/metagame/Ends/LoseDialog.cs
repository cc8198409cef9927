/*
 * Shows how a lost session ended, and lets the player replay it or go back to the menu. Init reads
 * the level and duration from the session services once, when the dialog is created. Replay hides
 * the dialog and leaves the rest to SessionService. Exit goes through the rating dialog first,
 * whose answer decides whether an advert is requested on the way to the menu.
 */
using Engine;
using IoC.Attribute;
using Noxel.Core.L10n;
using Noxel.Core.UI.Dialog;
using Noxel.Navigation;
using Noxel.RateApp;
using Noxel.Session.Service;
using Noxel.Util;
using ZelkCommons.L10n.Service;
using ZelkUI.Binding.Attributes;
using ZelkUI.Binding.Attributes.Method;
using ZelkUI.Binding.Field;

namespace Noxel.Session.UI;

/// <summary>The house has won.</summary>
[UIController("UI/Dialog/pfLoseDialog@embeded")]
public sealed class LoseDialog : StandardDialog
{
    private const string GAME_OVER_TEXT = "#dlgLose_lblDescriptionGameOver";

    [Inject] private L10nService _l10nService = null!;
    [Inject] private SessionService _sessionService = null!;
    [Inject] private SessionTimeService _sessionTimeService = null!;
    [Inject] private RateAppService _rateAppService = null!;
    [Inject] private NavigationService _navigationService = null!;
    [UITextBinding("DescriptionText")] private TextBinding _description = null!;
    [UITextBinding("TimeText")] private TextBinding _time = null!;
    [UITextBinding("DifficultyText")] private TextBinding _difficulty = null!;
    [UIObjectBinding("ContainerStatisticsScroll")] private SceneObject _statistics = null!;

    [UICreated]
    private void Init()
    {
        var session = _sessionService.GameSession;
        _description.Text = GAME_OVER_TEXT;
        _time.Text = TimeUtils.ConvertToTimerFormat(_sessionTimeService.SessionDuration);
        // Translated here, while the description above is handed to its label as a key.
        _difficulty.Text = _l10nService.Message(L10nHelper.GetLevelTitle(session.Level));
        // Whoever gave up with days left has no result.
        _statistics.Active = !session.IsPlayerAlive();
    }

    [UIOnClick("ReplayButton")]
    private void OnReplayButtonClick()
    {
        // The dialog goes before the session is replayed, so it doesn't remain over the new game.
        Hide();
        _sessionService.ReplaySession();
    }

    /// <summary>
    /// This dialog stays until the rating promise resolves, and only then hides and loads the menu.
    /// </summary>
    [UIOnClick("ExitButton")]
    private void OnExitButtonClick() => _rateAppService.ShowRateDialog().Done(showAd =>
    {
        Hide();
        // True only requests an advert; LoadMenuScreen still leaves it out for a VIP player.
        _navigationService.LoadMenuScreen(showAd, showAdvice: true).Done();
    });
}
