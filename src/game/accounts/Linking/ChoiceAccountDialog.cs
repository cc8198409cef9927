
/*
 * Shows the signed-in player and the account's owner, each in a panel with name, money, rating and
 * a switch. The dialog creates both panels, marks the signed-in player first and keeps the
 * switches opposite: a panel reports a click through ApplyButtonsClick, and the dialog sets the
 * other panel to match. Confirming passes on whether the signed-in player stays, closing calls the
 * other callback, and AttachAccountService turns either into the outcome of its promise.
 */
namespace Noxel.User.UI;

/// <summary>Opens when the account that the player wants to link belongs to another player, and asks as which of the two to go on.</summary>
[UIController("UI/Account/pfChoiceAccountDialog@embeded")]
public sealed class ChoiceAccountDialog : StandardDialog
{
    private const string LocalPanel = "ChoiceAccountLocalPanel";
    private const string OtherPanel = "ChoiceAccountOtherPanel";

    private readonly List<ChoiceAccountPanel> _panels = [];

    [Inject] private SelfInfo _selfInfo = null!;
    [Inject] private UIService _uiService = null!;
    [Inject] private L10nService _l10nService = null!;
    [UIObjectBinding("ContentContainer")] private SceneObject _container = null!;
    private bool _localUserSelected;
    private Action<bool>? _onChosen;
    private Action? _onClosed;

    [UICreated]
    private void Init(SmallUserDto otherUser, Action<bool>? choiceAccountCallback, Action? closeCallback)
    {
        (_onChosen, _onClosed) = (choiceAccountCallback, closeCallback);
        ChoiceAccountViewModel[] accounts =
        [
            new(LocalPanel, _l10nService.Message("#pnlChoiceAccount_lblLocalAccount"), GetName(_selfInfo.User!, _l10nService), _selfInfo.Money.Buttons.ToString(), GetRating(_selfInfo.RatingInfo), true),
            new(OtherPanel, _l10nService.Message("#pnlChoiceAccount_lblOtherAccount"), GetName(otherUser.User, _l10nService), otherUser.Money.Buttons.ToString(), GetRating(otherUser.Rating), false),
        ];
        _uiService.Create(UiCollectionModel.Create<ChoiceAccountPanel>(accounts).Container(_container).LoadItemCallback<ChoiceAccountPanel>(Add)).Done();
    }

    /// <summary>
    /// A null or empty name gives a text with the id instead, so that two nameless players can
    /// still be told apart.
    /// </summary>
    internal static string GetName(UserModel user, L10nService l10nService) => user.Name is { Length: > 0 } name
        ? name
        : l10nService.Message("#choiceAccount_noName", new Dictionary<string, string> { ["id"] = user.Id.ToString() });

    /// <summary>
    /// A missing rating and one of 0 or below both show as a dash.
    /// </summary>
    private static string GetRating(RatingInfo? info) => info is { Rating: > 0 } ? info.Rating.ToString() : "–";

    private void Add(ChoiceAccountPanel panel)
    {
        panel.ApplyButtonsClick = applied => OnBuyClick(panel.Object.Name, applied);
        _panels.Add(panel);
        // The signed-in player is chosen from the start, so confirming without a click keeps him.
        if (panel.LocalUser) panel.Applied = _localUserSelected = true;
    }

    /// <summary>Exactly one of the two players is chosen, so a click on one changes the other, too.</summary>
    private void OnBuyClick(string panelName, bool applied)
    {
        // When the other player's panel is switched on, applied is true, the local panel is set to
        // false, and _localUserSelected becomes false. Switching it off again does the reverse.
        if (_panels.Find(panel => panel.Object.Name != panelName) is { } other) other.Applied = !applied;
        _localUserSelected = _panels.Exists(panel => panel is { LocalUser: true, Applied: true });
    }

    [UIOnClick("ConfirmButton")]
    private void OnConfirmButtonClick()
    {
        // Hidden first, because the callback locks the screen again and lets the account change go
        // on.
        Hide();
        _onChosen?.Invoke(_localUserSelected);
    }

    [UIOnClick("CloseButton")]
    private void OnCloseButtonClick()
    {
        Hide();
        _onClosed?.Invoke();
    }
}

/// <summary>
/// PanelName becomes the name of the panel's object, by which OnBuyClick finds the opposite panel,
/// so it must differ between the two.
/// </summary>
public sealed record ChoiceAccountViewModel(string PanelName, string AccountLabel, string UserName, string ButtonsAmount, string Rating, bool LocalUser);

/// <summary>One of the two players in the dialog.</summary>
[UIController("UI/Account/pfChoiceAccountPanel@embeded")]
public sealed class ChoiceAccountPanel : SceneComponent
{
    private const string ToggleApplyAccount = "ToggleApplyAccount";
    private const string CheckboxSelectedMessage = "#pnlChoiceAccount_lblCheckboxSelected";
    private const string CheckboxDeselectedMessage = "#pnlChoiceAccount_lblCheckboxDeselected";

    [UITextBinding("AccountLabel")] private TextBinding _accountLabel = null!;
    [UITextBinding("UserName")] private TextBinding _userName = null!;
    [UITextBinding("ButtonsLabel")] private TextBinding _buttons = null!;
    [UITextBinding("RatingLabel")] private TextBinding _rating = null!;
    [UITextBinding("CheckboxLabel")] private TextBinding _checkbox = null!;
    [UIObjectBinding("SelectedBackground")] private SceneObject _selectedBackground = null!;
    [UIComponentBinding(ToggleApplyAccount)] private ToggleButton _toggle = null!;

    /// <summary>The player who is signed in now.</summary>
    public bool LocalUser { get; private set; }

    /// <summary>
    /// Null until the dialog's Add sets it, hence the null check on a click.
    /// </summary>
    public Action<bool>? ApplyButtonsClick { get; set; }

    /// <summary>
    /// Reads the switch itself; setting it changes the background and caption, too, so that the
    /// look follows when the dialog moves the switch.
    /// </summary>
    public bool Applied
    {
        get => _toggle.IsOn;
        set => _toggle.IsOn = Selected = value;
    }

    /// <summary>
    /// Changes only the look. A click has its own effect on the switch, so OnApplyAccountClick
    /// needs no more than this.
    /// </summary>
    private bool Selected
    {
        set
        {
            _selectedBackground.Active = value;
            _checkbox.Text = value ? CheckboxSelectedMessage : CheckboxDeselectedMessage;
        }
    }

    [UICreated]
    private void Init(ChoiceAccountViewModel account)
    {
        Object.Name = account.PanelName;
        _accountLabel.Text = account.AccountLabel;
        _userName.Text = account.UserName;
        _buttons.Text = account.ButtonsAmount;
        _rating.Text = account.Rating;
        LocalUser = account.LocalUser;
        // Starts unmarked; the dialog marks the signed-in player in Add, once the panel is loaded.
        Selected = false;
    }

    [UIOnToggle(ToggleApplyAccount)]
    private void OnApplyAccountClick(bool applied)
    {
        ApplyButtonsClick?.Invoke(applied);
        Selected = applied;
    }
}
