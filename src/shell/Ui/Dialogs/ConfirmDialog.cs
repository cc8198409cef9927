/*
 * Reports the player's choice through one delegate: QuestionDialog hides the dialog and calls
 * Answer, which turns the button into YES or NO.
 */
namespace Noxel.Core.UI.Dialog;

[UIController(DialogService.CONFIRM_DIALOG)]
public sealed class ConfirmDialog : QuestionDialog
{
    private ConfirmDelegate? _callback;

    public delegate void ConfirmDelegate(ConfirmResult result);

    public enum ConfirmResult
    {
        YES = 0,
        NO = 1,
    }

    protected override void Answer(bool yes) => _callback?.Invoke(yes ? ConfirmResult.YES : ConfirmResult.NO);

    /// <summary>
    /// The parameters must keep the order of the arguments in DialogService.Confirm, which arrive
    /// as an untyped array.
    /// </summary>
    [UICreated]
    private void Init(string title, string message, string yesButtonTitle, string noButtonTitle, ConfirmDelegate? callback)
    {
        SetTexts(title, message, yesButtonTitle, noButtonTitle);
        _callback = callback;
    }
}
