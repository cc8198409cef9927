/*
 * Shows a message with one button, which closes the dialog and then runs the optional callback.
 */
namespace Noxel.Core.UI.Dialog;

[UIController(DialogService.ALERT_DIALOG)]
public sealed class AlertDialog : MessageDialog
{
    private Action? _callback;

    [UICreated]
    private void Init(string title, string message, Action? callback)
    {
        SetTexts(title, message);
        _callback = callback;
    }

    [UIOnClick("OkButton")]
    private void OnOkButtonClick()
    {
        // Hides first, since the callback may leave the screen and take this dialog with it.
        Hide();
        _callback?.Invoke();
    }
}
