namespace Noxel.Core.UI.Dialog;

/// <summary>Stands in for an advert: one button has seen it to its end, the other has closed it.</summary>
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
