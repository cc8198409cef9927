namespace Noxel.Auth;

/// <summary>An account of this kind was linked, unlinked or taken over.</summary>
public sealed class AccountEvent(string name, AccountType accountType) : GameEvent(name)
{
    public const string UPDATED = "acountUpdated";

    public AccountType AccountType { get; } = accountType;
}

public sealed class AttachAccountException(string message, bool canceled) : Exception(message)
{
    /// <summary>Whether it failed because the player closed the dialog in which he should choose an account.</summary>
    public bool Canceled { get; } = canceled;
}

/// <summary>
/// Links outside accounts to the player, so that he can get his progress back on any device. If an account already belongs to
/// another player, he chooses as which of the two to go on.
/// </summary>
public sealed class AttachAccountService : GameEventDispatcher
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<AttachAccountService>();

    /// <summary>The accounts that a player still has when he loses the device.</summary>
    private static readonly AccountType[] _persistenceAccounts = [AccountType.FACEBOOK, AccountType.GOOGLE, AccountType.APPLE];

    [Inject] private IAuthFacade _authFacade = null!;
    [Inject] private NoxelAuthService _authService = null!;
    [Inject] private IoCProvider<DialogManager> _dialogManager = null!;
    [Inject] private SelfInfoService _selfInfoService = null!;
    [Inject] private OverlayManager _overlayManager = null!;
    [Inject] private UserService _userService = null!;

    public IPromise Attach(AccountType accountType) => _authFacade.Attach(accountType)
        .Then(() => Refresh(accountType))
        .Catch(error =>
        {
            if (error is AuthException { ResultCode: AuthResultCode.ACCOUNT_ALREADY_REGISTERED, Credentials: { } credentials } taken)
            {
                _logger.Info("attach already registered ", taken);
                return AttachAlreadyRegistered(credentials, taken.UserId ?? "");
            }
            if (error is AuthException) _logger.Debug($"Attach error, account type: {accountType} ", error);
            else _logger.Error($"Attach account error, account type: {accountType} ", error);
            return Promise.Rejected(error);
        })
        .Catch(error => _authFacade.Forget(accountType).Then(() => Promise.Rejected(error)));

    public IPromise Detach(AccountType accountType) => Logged("Detach", accountType, () => _authFacade.Detach(accountType).Then(() => Refresh(accountType)));

    /// <summary>Takes the account over from another player.</summary>
    public IPromise Replace(AccountCredentials credentials) => Logged("Replace", credentials.AccountType, () =>
        _authFacade.Replace(credentials).Then(() => Refresh(credentials.AccountType)));

    /// <summary>Goes on as the player who owns the account; everything loads anew.</summary>
    public IPromise ChangeAccount(AccountCredentials credentials) => Logged("Change", credentials.AccountType, () =>
        _authFacade.Authenticate(credentials).Then(() => GameApplication.Instance.Restart(memberName: nameof(ChangeAccount))));

    /// <summary>Signs in as this device's own player again, after the player went on as the owner of another account.</summary>
    public IPromise ReturnToDevice() => Logged("Return to", AccountType.DEVICE, () =>
        _authService.Authenticate(AccountType.DEVICE).Then(() => GameApplication.Instance.Restart(memberName: nameof(ReturnToDevice))));

    public IPromise AttachAlreadyRegistered(AccountCredentials credentials, string otherUserId) => _userService.GetUser(otherUserId)
        .Then(ShowChoiceAccountDialog)
        .Then(keepsLocalUser => keepsLocalUser ? Replace(credentials) : ChangeAccount(credentials));

    /// <summary>Resolves with true when the player stays who he is. A locked screen is unlocked for the dialog and locked again after it.</summary>
    public IPromise<bool> ShowChoiceAccountDialog(SmallUserDto otherUser)
    {
        var chosen = new Promise<bool>();
        var relock = _overlayManager.UnlockForDialog();
        _dialogManager.Require().ShowModal<ChoiceAccountDialog>(
            otherUser,
            (Action<bool>)(keepsLocalUser =>
            {
                relock();
                chosen.Resolve(keepsLocalUser);
            }),
            (Action)(() =>
            {
                relock();
                chosen.Reject(new AttachAccountException("Account choice closed", canceled: true));
            }));
        return chosen;
    }

    public bool HasPersistenceAccount() => _persistenceAccounts.Any(_authFacade.HasAccount);

    /// <summary>Whether to offer the player to link an account: that is possible, and he has no lasting one yet.</summary>
    public bool CanShowAccountAdvice() => Config.ShowLoginButton && !HasPersistenceAccount();

    public IReadOnlySet<AccountType> GetAvailableAccountTypes() => Config.ActiveAccountTypes.ToHashSet();

    private static IPromise Logged(string operation, AccountType accountType, Func<IPromise> run) => Promise.Resolved().Then(run).Catch(error =>
    {
        _logger.Error($"{operation} account error, account type: {accountType} ", error);
        return Promise.Rejected(error);
    });

    private IPromise Refresh(AccountType accountType) =>
        _selfInfoService.Update().Then(() => Dispatch(new AccountEvent(AccountEvent.UPDATED, accountType)));
}
