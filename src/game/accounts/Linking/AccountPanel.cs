namespace Noxel.Settings.UI;

/// <summary>Marks the switch of one kind of account.</summary>
public sealed class AccountButtonData : SceneComponent
{
    private AccountType _accountType;

    public AccountType AccountType => _accountType;
    public ToggleButton Toggle => Object.Get<ToggleButton>()!;
    public UILabel Label => Object.InChildren<UILabel>()!;
}

/// <summary>The accounts that can be linked, each with a switch. It is on where there is none yet.</summary>
[UIController(PANEL_NAME)]
public sealed class AccountPanel : SceneComponent
{
    public const string PANEL_NAME = "pfAccountPanel";
    private const string DETACH_ACCOUNT_MESSAGE = "#pnlAccount_detachAccount";
    private const string ATTACH_ACCOUNT_MESSAGE = "#pnlAccount_attachAccount";
    private const string ONLY_ACCOUNT_MESSAGE = "#pnlAccount_onlyAccount";

    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<AccountPanel>();

    [Inject] private DialogManager _dialogManager = null!;
    [Inject] private ErrorService _errorService = null!;
    [Inject] private OverlayManager _overlayManager = null!;
    [Inject] private AttachAccountService _attachAccountService = null!;
    [Inject] private DialogService _dialogService = null!;
    [Inject] private IAuthFacade _authFacade = null!;
    [Inject] private L10nService _l10nService = null!;
    private List<AccountButtonData> _buttons = [];

    public void UpdateAccounts()
    {
        var available = _attachAccountService.GetAvailableAccountTypes();
        foreach (var button in _buttons)
        {
            button.Object.Active = available.Contains(button.AccountType);
            var linked = _authFacade.HasAccount(button.AccountType);
            // Whoever unlinks the last account could never come back.
            var only = linked && _authFacade.GetAccountList() is { Count: 1 };
            (button.Toggle.IsOn, button.Toggle.Interactable) = (!linked, !only);
            button.Label.StyledText = GetAccountText(button.AccountType, only ? ONLY_ACCOUNT_MESSAGE : linked ? DETACH_ACCOUNT_MESSAGE : ATTACH_ACCOUNT_MESSAGE);
        }
    }

    [UICreated]
    private void Init()
    {
        _buttons = Object.AllInChildren<AccountButtonData>(inactive: true);
        foreach (var button in _buttons) button.Toggle.OnClick.Add(() => OnAccountButtonClick(button.AccountType, attached: !button.Toggle.IsOn));
        UpdateAccounts();
    }

    private string GetAccountText(AccountType accountType, string message) =>
        _l10nService.Message(message, new Dictionary<string, string> { ["account"] = accountType.ToString() });

    private void OnAccountButtonClick(AccountType accountType, bool attached)
    {
        if (attached)
        {
            Attach(accountType);
            return;
        }
        _dialogService.Confirm("#dlgConfirm_lblTitleLogOut", "#dlgConfirm_lblMessageLogOut", answer =>
        {
            if (answer == ConfirmDialog.ConfirmResult.NO) UpdateAccounts();
            else Detach(accountType);
        });
    }

    private void Attach(AccountType accountType)
    {
        _overlayManager.LockScreen("#pnlLock_lblWaiting");
        _attachAccountService.Attach(accountType).Done(() => End(), error =>
        {
            End();
            if (error is AttachAccountException { Canceled: true }) _dialogManager.Hide(this);
            else _errorService.HandleError(error);
        });
    }

    private void Detach(AccountType accountType)
    {
        _overlayManager.LockScreen("#pnlLock_lblWaiting");
        _attachAccountService.Detach(accountType).Done(() => End(), error =>
        {
            End();
            _logger.Error($"Detach account error, account type: {accountType} ", error);
            _errorService.HandleError(error);
        });
    }

    /// <summary>The switches end where the accounts are, whatever became of the attempt.</summary>
    private void End()
    {
        // The game may be starting anew as somebody else.
        if (!_overlayManager.Alive) return;
        _overlayManager.UnlockScreen();
        if (Alive) UpdateAccounts();
    }
}
