namespace Noxel.Core.UI.Dialog;

/// <summary>Tells the player of an unexpected failure, and offers help.</summary>
[UIController(DialogService.UNHANDLED_ERROR_DIALOG)]
public sealed class UnhandledErrorDialog : MessageDialog
{
    [Inject] private LinkService _linkService = null!;
    [UIObjectBinding("SupportButton")] private SceneObject _supportButton = null!;
    private Action? _callback;

    [UICreated]
    private void Init(string title, string message, Action? callback, string errorLog)
    {
        SetTexts(title, message);
        _callback = callback;
        // The address for help comes with the remote configuration.
        _supportButton.Active = Config.Instance != null;
    }

    [UIOnClick("CloseButton")]
    private void OnCloseButtonClick()
    {
        Hide();
        _callback?.Invoke();
    }

    [UIOnClick("SupportButton")]
    private void OnSupportButtonClick() => _linkService.OpenLink(Config.TechSupportLink);
}
