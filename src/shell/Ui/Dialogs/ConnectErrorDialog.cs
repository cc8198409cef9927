namespace Noxel.Core.UI.Dialog;

/// <summary>Says that the server can't be reached, and offers to try again. The game itself doesn't open this dialog.</summary>
[UIController(DialogService.CONNECT_ERROR_DIALOG)]
public sealed class ConnectErrorDialog : MessageDialog
{
    [Inject] private L10nService _l10NService = null!;
    private Action? _retryAction;
    private Action? _cancelAction;

    [UICreated]
    private void Init(Action? retryAction, Action? cancelAction)
    {
        SetTexts(_l10NService.Message("#connectionErrorTitle"), _l10NService.Message("#connectionErrorMessage"));
        (_retryAction, _cancelAction) = (retryAction, cancelAction);
    }

    [UIOnClick("RetryButton")]
    private void OnRetryButtonClick() => End(_retryAction);

    [UIOnClick("CancelButton")]
    private void OnCancelButtonClick() => End(_cancelAction);

    private void End(Action? action)
    {
        action?.Invoke();
        // The action may have left the screen, and this dialog with it.
        if (Alive) Hide();
    }
}
