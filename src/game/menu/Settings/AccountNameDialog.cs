using System.Text.RegularExpressions;

namespace Noxel.User.UI;

/// <summary>The player chooses a name. Mistakes in it are shown from the third letter on.</summary>
[UIController("UI/Dialog/pfAccountNameDialog@embeded")]
public sealed partial class AccountNameDialog : StandardDialog
{
    private const int NameMinLength = 3;
    private const int NameMaxLength = 16;

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<AccountNameDialog>();

    [Inject] private BadWordService _badWordService = null!;
    [Inject] private SelfInfo _selfInfo = null!;
    [Inject] private UserService _userService = null!;
    [Inject] private DialogService _dialogService = null!;
    [Inject] private ErrorService _errorService = null!;
    [Inject] private OverlayManager _overlayManager = null!;
    [UIComponentBinding("UsernameInput")] private InputField _input = null!;
    [UITextBinding("ErrorDescriptionText")] private TextBinding _error = null!;
    [UIComponentBinding("SafeButton")] private Button _saveButton = null!;
    private Action? _callback;
    private bool _showError;

    /// <summary>Asks a player without a name for one. Resolves with false when he closes the dialog without choosing.</summary>
    public static IPromise<bool> Ask(DialogManager dialogs, string? proposal)
    {
        var signed = new Promise<bool>();
        dialogs.AddListener<DialogEvent>(DialogEvent.CLOSED, OnClosed);
        dialogs.ShowModal<AccountNameDialog>(proposal, (Action)(() => signed.Resolve(true)));
        return signed;

        void OnClosed(DialogEvent evt)
        {
            if (evt.DialogType != typeof(AccountNameDialog)) return;
            dialogs.RemoveListener<DialogEvent>(DialogEvent.CLOSED, OnClosed);
            signed.Resolve(false);
        }
    }

    /// <summary>What is wrong with a name; empty when it may be saved.</summary>
    public string FindMistake(string name)
    {
        if (_badWordService.Contains(name)) return "#errNameBadWords";
        if (name.Length is < NameMinLength or > NameMaxLength) return "#errNickNameLengthIncorrect";
        return NamePattern().IsMatch(name) ? "" : "#errNickNameLangIncorrect";
    }

    /// <summary>Letters, digits and underscores, with blanks only in between, and not only underscores.</summary>
    [GeneratedRegex(@"^(?![_ ]+$)([\w]{1}[\w ]+[\w]{1}$)")]
    private static partial Regex NamePattern();

    /// <summary>The player can type at once, without a click into the field.</summary>
    protected override void OnStarted() => _input.Select();

    [UICreated]
    private void Init(string? name, Action? callback)
    {
        _callback = callback;
        _input.Text = name ?? "";
        _input.OnChanged.Add(OnNameChange);
        _input.OnSubmit.Add(_ =>
        {
            _showError = true;
            OnSaveButtonClick();
        });
        // The proposed name may already have a mistake.
        OnNameChange(_input.Text);
    }

    private void OnNameChange(string name)
    {
        // The font that looks like handwriting lacks some alphabets.
        var hand = Font.Named("hand");
        if (_input.Label is { } label) label.Font = hand.Missing(name).Length == 0 ? hand : Font.Regular;
        _showError |= name.Length > 2;
        Validate(name);
    }

    private bool Validate(string name)
    {
        var mistake = name.Length == 0 ? "" : FindMistake(name);
        _error.Text = _showError ? mistake : "";
        return _saveButton.Interactable = name.Length > 0 && mistake.Length == 0;
    }

    [UIOnClick("SafeButton")]
    private void OnSaveButtonClick()
    {
        var name = _input.Text;
        if (!Validate(name))
        {
            _input.Select();
            return;
        }
        _overlayManager.LockScreen("#pnlLock_lblWaiting");
        _userService.ChangeName(name).Done(changed => OnAnswer(name, changed), error =>
        {
            _overlayManager.UnlockScreen();
            _logger.Error("Can't change name", error);
            _errorService.HandleError(error, _input.Select);
        });
    }

    private void OnAnswer(string name, bool changed)
    {
        _overlayManager.UnlockScreen();
        if (!changed)
        {
            _logger.Info("Can't change name in server");
            _dialogService.ShowDefaultError("#changeNameError_invalidName", _input.Select);
            return;
        }
        _selfInfo.User!.Name = name;
        Hide();
        _callback?.Invoke();
    }

    [UIOnClick("Back")]
    private void OnBackButtonClick() => Hide();
}
