namespace Noxel.Core.UI.Dialog;

/// <summary>Tells the player of a failure for which the game has a message.</summary>
[UIController(DialogService.ERROR_DIALOG)]
public sealed class ErrorDialog : MessageDialog
{
    private Action? _callback;

    [UICreated]
    private void Init(string title, string message, Action? callback, string errorLog)
    {
        SetTexts(title, message);
        _callback = callback;
    }

    [UIOnClick("OkButton")]
    private void OnOkButtonClick()
    {
        Hide();
        _callback?.Invoke();
    }
}
