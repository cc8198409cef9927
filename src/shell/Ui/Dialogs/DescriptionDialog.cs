/*
 * Fills a name, a text and an icon when the dialog is created, and waits for the exit button. Like
 * the other dialogs it gets its values from DialogService, in the order in which Init declares
 * them.
 */
namespace Noxel.Core.UI.Dialog;

/// <summary>Shows an item's picture and description.</summary>
[UIController(DialogService.DESCRIPTION_DIALOG)]
public sealed class DescriptionDialog : StandardDialog
{
    [UITextBinding("Name")] private TextBinding _name = null!;
    [UITextBinding("Description")] private TextBinding _description = null!;
    [UIComponentBinding("Icon")] private IconElement _icon = null!;
    private Action? _exitAction;

    [UICreated]
    private void Init(string title, string description, string iconId, Action? exitAction)
    {
        _name.Text = title;
        _description.Text = description;
        _icon.Icon = iconId;
        _exitAction = exitAction;
    }

    [UIOnClick("ExitButton")]
    private void OnExitButtonClick()
    {
        // Closing starts before the action runs, so the action may open another dialog or leave
        // the screen.
        Hide();
        _exitAction?.Invoke();
    }
}
