using System.Globalization;

namespace Noxel.Settings.UI;

/// <summary>Marks the switch of one kind of account.</summary>
public sealed class AccountButtonData : SceneComponent
{
    private AccountType _accountType;

    public AccountType AccountType => _accountType;
    public ToggleButton Toggle => Object.Get<ToggleButton>()!;
    public UILabel Label => Object.InChildren<UILabel>()!;
}

/// <summary>
/// The accounts that can be linked, each with a switch. It is on where there is none yet. Whoever plays as somebody else
/// finds the way back to this device's own player here.
/// </summary>
[UIController(PANEL_NAME)]
public sealed class AccountPanel : SceneComponent
{
    public const string PANEL_NAME = "pfAccountPanel";
    private const string DetachAccountMessage = "#pnlAccount_detachAccount";
    private const string AttachAccountMessage = "#pnlAccount_attachAccount";
    private const string OnlyAccountMessage = "#pnlAccount_onlyAccount";

    [Inject] private ErrorService _errorService = null!;
    [Inject] private OverlayManager _overlayManager = null!;
    [Inject] private AttachAccountService _attachAccountService = null!;
    [Inject] private DialogService _dialogService = null!;
    [Inject] private IAuthFacade _authFacade = null!;
    [Inject] private L10nService _l10nService = null!;
    [Inject] private SelfInfo _selfInfo = null!;
    [UITextBinding("Why")] private TextBinding _why = null!;
    [UIObjectBinding("DeviceButton")] private SceneObject _deviceButton = null!;
    private List<AccountButtonData> _buttons = [];

    /// <summary>The player went on as somebody else.</summary>
    public bool Elsewhere => !_authFacade.HasAccount(AccountType.DEVICE);

    public void UpdateAccounts()
    {
        _deviceButton.Active = Elsewhere;
        _why.Text = Elsewhere
            ? _l10nService.Message("#account_elsewhere", new Dictionary<string, string> { ["name"] = ChoiceAccountDialog.GetName(_selfInfo.User!, _l10nService) })
            : "#account_why";
        var available = _attachAccountService.GetAvailableAccountTypes();
        foreach (var button in _buttons)
        {
            button.Object.Active = available.Contains(button.AccountType);
            var linked = _authFacade.HasAccount(button.AccountType);
            // Whoever unlinks the last account could never come back.
            var only = linked && _authFacade.GetAccountList() is { Count: 1 };
            (button.Toggle.IsOn, button.Toggle.Interactable) = (!linked, !only);
            button.Label.StyledText = GetAccountText(button.AccountType, only ? OnlyAccountMessage : linked ? DetachAccountMessage : AttachAccountMessage);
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
        _l10nService.Message(message, new Dictionary<string, string> { ["account"] = GetName(accountType) });

    private static string GetName(AccountType accountType) => CultureInfo.InvariantCulture.TextInfo.ToTitleCase(accountType.ToString().ToLowerInvariant());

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

    private void Attach(AccountType accountType) => Try(() => _attachAccountService.Attach(accountType));

    private void Detach(AccountType accountType) => Try(() => _attachAccountService.Detach(accountType));

    [UIOnClick("DeviceButton")]
    private void OnDeviceButtonClick() => Try(_attachAccountService.ReturnToDevice);

    private void Try(Func<IPromise> change)
    {
        _overlayManager.LockScreen("#pnlLock_lblWaiting");
        change().Done(End, error =>
        {
            End();
            // Whoever has closed the question knows that nothing came of it.
            if (error is not AttachAccountException { Canceled: true }) _errorService.HandleError(error);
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
