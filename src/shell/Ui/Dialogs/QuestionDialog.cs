/*
 * Handles both buttons for dialogs that ask something: each click hides the dialog and then calls
 * Answer, where the derived class informs its caller.
 */
namespace Noxel.Core.UI.Dialog;

/// <summary>A message with two answers.</summary>
public abstract class QuestionDialog : MessageDialog
{
    [UITextBinding("YesButtonTitle")] private TextBinding _yesButtonTitle = null!;
    [UITextBinding("NoButtonTitle")] private TextBinding _noButtonTitle = null!;

    protected void SetTexts(string title, string message, string yesButtonTitle, string noButtonTitle)
    {
        // Two arguments select the method of MessageDialog, so this is no recursion.
        SetTexts(title, message);
        _yesButtonTitle.Text = yesButtonTitle;
        _noButtonTitle.Text = noButtonTitle;
    }

    protected abstract void Answer(bool yes);

    [UIOnClick("YesButton")]
    private void OnYesButtonClick()
    {
        // Hidden before the answer is given, since the reaction to it may open the next dialog.
        Hide();
        Answer(true);
    }

    [UIOnClick("NoButton")]
    private void OnNoButtonClick()
    {
        Hide();
        Answer(false);
    }
}
