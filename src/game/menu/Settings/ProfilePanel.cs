/*
 * Shows the player's number and name, and opens the dialog for renaming.
 */
namespace Noxel.Settings.UI;

/// <summary>The player's name, as others see it, and his number.</summary>
[UIController("pfProfilePanel")]
public sealed class ProfilePanel : SceneComponent
{
    [Inject] private DialogManager _dialogManager = null!;
    [Inject] private SelfInfo _selfInfo = null!;
    [UITextBinding("Name")] private TextBinding _name = null!;
    [UITextBinding("PlayerIdLabel")] private TextBinding _playerId = null!;

    [UICreated]
    private void Init()
    {
        _playerId.Text = _selfInfo.User!.Id.ToString();
        // Without a name the label keeps the text of its template.
        if (_selfInfo.User.Name is { Length: > 0 } name) _name.Text = name;
    }

    /// <summary>
    /// Init is also the callback after a successful rename, and reads the new name from SelfInfo.
    /// It may run repeatedly because it only sets texts.
    /// </summary>
    [UIOnClick("RenameButton")]
    private void OnChangeName() => _dialogManager.ShowModal<AccountNameDialog>(_selfInfo.User!.Name, (Action)Init);
}
