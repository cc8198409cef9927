namespace Noxel.Core.UI.Dialog;

/// <summary>A title and a message; keys in them are translated.</summary>
public abstract class MessageDialog : StandardDialog
{
    [UITextBinding("TitleText")] private TextBinding _titleText = null!;
    [UITextBinding("MessageText")] private TextBinding _messageText = null!;

    protected void SetTexts(string title, string message)
    {
        _titleText.Text = title;
        _messageText.Text = message;
    }
}
