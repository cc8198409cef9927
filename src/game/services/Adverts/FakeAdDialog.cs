namespace Noxel.Core.UI.Dialog;

/// <summary>
/// Stands in for an advert. One button means that the player watched it to its end, the other that he closed it before. The game
/// doesn't use this class.
/// </summary>
[UIController(DialogService.FAKE_AD_DIALOG)]
public sealed class FakeAdDialog : MessageDialog
{
    private Action<bool>? _callback;

    [UICreated]
    private void Init(string title, string message, Action<bool>? callback)
    {
        SetTexts(title, message);
        _callback = callback;
    }

    [UIOnClick("OkButton")]
    private void OnOkButtonClick() => End(true);

    [UIOnClick("CloseButton")]
    private void OnCloseButtonClick() => End(false);

    private void End(bool watched)
    {
        Hide();
        _callback?.Invoke(watched);
    }
}
