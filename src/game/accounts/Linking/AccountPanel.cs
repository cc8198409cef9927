using System.Globalization;

namespace Noxel.Settings.UI;

/// <summary>A switch that links and unlinks one kind of account.</summary>
public sealed class AccountButtonData : SceneComponent
{
    private AccountType _accountType;

    public AccountType AccountType => _accountType;
    public ToggleButton Toggle => Object.Get<ToggleButton>()!;
    public UILabel Label => Object.InChildren<UILabel>()!;
}

/// <summary>
/// The accounts that can be linked, each with a switch, which is on while the account is not linked. A player who went on as
/// the owner of another account can return to this device's own player here.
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

    /// <summary>The player went on as the owner of another account, not as this device's own player.</summary>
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
            // A player who unlinked his last account could never sign in again.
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
            // A player who closed the dialog himself needs no message about it.
            if (error is not AttachAccountException { Canceled: true }) _errorService.HandleError(error);
        });
    }

    /// <summary>Sets the switches to how the accounts really are, whether or not the attempt succeeded.</summary>
    private void End()
    {
        // The game may already be restarting as another player.
        if (!_overlayManager.Alive) return;
        _overlayManager.UnlockScreen();
        if (Alive) UpdateAccounts();
    }
}
