/*
 * Links three sides of an account: the providers behind AccountAdapterManager, the game server
 * behind IAccountEndpoint, and the local stores for the user and the linked kinds of account. Most
 * operations get credentials from a provider, send them to the server and change the stores only
 * after it agrees. Register, Authenticate and Replace take over the user in the answer through
 * Become, while Attach and Detach change only the list of linked accounts. Errors from providers
 * and server become AuthException, except network errors, which pass through unchanged.
 */
namespace Kessor.Auth.Service;

public sealed class AuthFacadeImpl : IAuthFacade
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<AuthFacadeImpl>();

    [Inject] private AccountAdapterManager _adapterManager = null!;
    [Inject] private IAccountEndpoint _endpoint = null!;
    [Inject] private AccountRepository _accountRepository = null!;
    [Inject] private AuthUserService _authUserService = null!;

    /// <summary>The kinds of account that players may register and sign in with.</summary>
    public static List<AccountType> ActiveAccountTypes { get; private set; } = [];

    public bool LoggedIn => _authUserService.IsLoggedIn();

    /// <summary>Must be called once, before all other methods.</summary>
    public void Configure(Configuration configuration)
    {
        // Until this has run, ActiveAccountTypes is empty, and Register and Authenticate by type
        // refuse every kind of account.
        _adapterManager.Configure(configuration);
        ActiveAccountTypes = ActiveAccounts.Read(configuration);
    }

    /// <summary>
    /// Logs in with the stored login and password, without a provider. Fails with LoginException
    /// when no user is stored, and with AUTH_ERROR when the server refuses.
    /// </summary>
    public IPromise Relogin()
    {
        if (GetAuthUser() is not { } user)
        {
            _logger.Warn("login error. user not found.");
            return Promise.Rejected(new LoginException());
        }
        _logger.Debug("login for authUserId=" + user.Id);
        return _endpoint.Login(user.Login, user.Password).Then(result =>
        {
            _logger.Debug($"login complete with code={result.ResultCode} authUserId={user.Id}");
            if (!result.IsSuccess)
            {
                // Reached only when the server answered with a refusal. A failed call skips this
                // callback, so a lost connection leaves the stored user in place. The sign-out
                // isn't waited for.
                Logout().Done();
                _authUserService.ClearAuthUser();
                _logger.Warn($"login failed. trying to do auth signin code = {result.ResultCode} authUserId={user.Id}");
                throw new AuthException(AuthResultCode.AUTH_ERROR);
            }
            // Saves the user from the answer, not the one that was sent, so changes made by the
            // server are kept.
            _authUserService.SaveAuthUser(result.AuthUser);
            // The list of accounts lies in the plain settings. These can be lost while the user in the protected store is still there.
            if (_accountRepository.Get() == null) _accountRepository.Set(result.AccountTypes);
            _logger.Debug("login success. for authUserId=" + user.Id);
        });
    }

    /// <summary>
    /// Creates a new user on the server from a fresh provider sign-in. The stored user is cleared
    /// before the provider is asked, so a player who cancels there no longer has the previous one
    /// on this device.
    /// </summary>
    public IPromise Register(AccountType type)
    {
        _logger.Debug($"register account for accountType={type}");
        if (!ActiveAccountTypes.Contains(type))
        {
            _logger.Error($"register account error. adapter disabled for accountType={type}");
            return Promise.Rejected(new AuthException(AuthResultCode.AUTH_ERROR));
        }
        return _adapterManager.SignOutAll()
            .Then(() =>
            {
                _authUserService.ClearAuthUser();
                _logger.Debug($"logout success. for accountType={type}");
                return _adapterManager.SignIn(type);
            })
            .Then(credentials =>
            {
                _logger.Debug($"sign in success. for accountType={type}");
                return _endpoint.Register(credentials);
            })
            .Catch(error => Promise<AuthResult>.Rejected(HandleSignInException(error)))
            .Then(result =>
            {
                // Runs after the Catch, so the exception below keeps the server's result code.
                // Ahead of the Catch, HandleSignInException would turn it into a plain AUTH_ERROR.
                _logger.Debug($"register complete with result={result.ResultCode}. for accountType={type}");
                if (!result.IsSuccess)
                {
                    _logger.Error($"register failed. for accountType={type}");
                    throw new AuthException(result.ResultCode);
                }
                Become(result.AuthUser, result.AccountTypes);
                _logger.Debug($"register success. for authUserId={result.AuthUser.Id} with accountType={type}");
            });
    }

    /// <summary>
    /// Signs in as the user who already owns the account. Signing out first resets the adapter:
    /// Google, for example, then asks the player instead of trying silently. The Catch stands
    /// before the second overload, which maps its own errors, so result codes from there aren't
    /// mapped twice.
    /// </summary>
    public IPromise Authenticate(AccountType type)
    {
        _logger.Debug($"authentificate for accountType={type}");
        if (!ActiveAccountTypes.Contains(type))
        {
            _logger.Error($"authentificate error. adapter disabled for accountType={type}");
            return Promise.Rejected(new AuthException(AuthResultCode.AUTH_ERROR));
        }
        return _adapterManager.SignOut(type)
            .Then(() => _adapterManager.SignIn(type))
            .Catch(error => Promise<AccountCredentials>.Rejected(HandleSignInException(error)))
            .Then(Authenticate);
    }

    /// <summary>
    /// Takes credentials that are already proven and doesn't check ActiveAccountTypes. An account
    /// that the server doesn't accept leaves the stored user and list as they were.
    /// </summary>
    public IPromise Authenticate(AccountCredentials credentials)
    {
        var type = credentials.AccountType;
        _logger.Debug($"sign in success. for accountType={type}");
        return _endpoint.Authenticate(credentials)
            .Catch(error => Promise<AuthResult>.Rejected(HandleSignInException(error)))
            .Then(result =>
            {
                _logger.Debug($"authentificate complete with result={result.ResultCode}. for accountType={type}");
                // Not logged as an error: when the account isn't found, the caller registers a new user for it.
                if (!result.IsSuccess) throw new AuthException(result.ResultCode);
                // Stored before the other providers are signed out, because a failure there is
                // only logged and must not undo a sign-in that the server accepted.
                Become(result.AuthUser, result.AccountTypes);
                _logger.Debug($"authentificate success. for authUserId={result.AuthUser.Id} with accountType={type}");
                // At the other providers the player is still signed in with accounts of the previous user.
                return _adapterManager.SignOutAll(except: type).Catch(error => _logger.Warn("logout error", error));
            });
    }

    /// <summary>
    /// Links one more account to the current user, who stays the same. ActiveAccountTypes isn't
    /// checked, and for a kind without an adapter the call itself throws instead of returning a
    /// failed promise.
    /// </summary>
    public IPromise Attach(AccountType type)
    {
        if (GetAuthUser() is not { } user) return NoUser("attach");
        var whose = $"for authUserId={user.Id} with accountType={type}";
        _logger.Debug("attach " + whose);
        // Kept outside the chain so that a refusal can hand it to the caller. If the account
        // belongs to another user, the exception carries that user's id and these credentials,
        // which Authenticate or Replace accept without another provider sign-in.
        AccountCredentials? proven = null;
        return _adapterManager.SignIn(type)
            .Then(credentials =>
            {
                _logger.Debug("sign in success. " + whose);
                proven = credentials;
                return _endpoint.Attach(user.Id, credentials);
            })
            .Catch(error => Promise<AttachResult>.Rejected(HandleLinkException(error)))
            .Then(result =>
            {
                _logger.Debug($"attach complete with result={result.ResultCode}. {whose}");
                if (!result.IsSuccess) throw new AuthException(result.ResultCode, result.AuthUserId) { Credentials = proven };
                _accountRepository.AddAccount(type);
                _logger.Debug("attach success. " + whose);
            });
    }

    /// <summary>Refuses the last account: the player must keep a way to sign in.</summary>
    public IPromise Detach(AccountType type)
    {
        if (GetAuthUser() is not { } user) return NoUser("dettach");
        var whose = $"for authUserId={user.Id} with accountType={type}";
        _logger.Debug("dettach " + whose);
        var linked = _accountRepository.Require();
        // Checked against the local list before the server is asked: with DEVICE and GOOGLE linked
        // the count is 2 and one may go, with GOOGLE alone it is 1 and the call is refused.
        if (linked.Count < 2)
        {
            _logger.Warn("dettach error. can't unlink a single account. " + whose);
            return Promise.Rejected(new InvalidOperationException("can't unlink a single account"));
        }
        if (!linked.Contains(type))
        {
            _logger.Error("dettach error. can't unlink for non-attached account. " + whose);
            return Promise.Rejected(new ArgumentException($"Account type: {type} not found in current user accounts"));
        }
        return _endpoint.Detach(user.Id, type).Then(detached =>
        {
            if (!detached)
            {
                _logger.Error("dettach error. " + whose);
                throw new AuthException(AuthResultCode.AUTH_ERROR);
            }
            // Must come before Forget, which does nothing while the account is still in the list.
            _accountRepository.RemoveAccount(type);
            _logger.Debug("dettach success. " + whose);
            return Forget(type);
        });
    }

    /// <summary>
    /// Signs out at the provider only if the account isn't linked to the user, so a linked one
    /// keeps its sign-in. A failed sign-out is logged and the promise still succeeds, which lets
    /// Detach succeed once the server has agreed.
    /// </summary>
    public IPromise Forget(AccountType type) => HasAccount(type)
        ? Promise.Resolved()
        : _adapterManager.SignOut(type).Catch(error => _logger.Warn($"signout error. for accountType={type}", error));

    /// <summary>
    /// Sends the current user's id with credentials the caller already has, and then takes over the
    /// user and list from the answer. No provider is involved, and a refusal changes nothing
    /// locally.
    /// </summary>
    public IPromise Replace(AccountCredentials credentials)
    {
        if (GetAuthUser() is not { } user) return NoUser("replace");
        var whose = $"for authUserId={user.Id} with accountType={credentials.AccountType}";
        _logger.Debug("replace " + whose);
        return _endpoint.Replace(user.Id, credentials)
            .Catch(error => Promise<AuthResult>.Rejected(HandleSignInException(error)))
            .Then(result =>
            {
                _logger.Debug($"replace complete with result={result.ResultCode}. {whose}");
                if (!result.IsSuccess)
                {
                    _logger.Error($"replace error with result={result.ResultCode}. {whose}");
                    throw new AuthException(result.ResultCode);
                }
                Become(result.AuthUser, result.AccountTypes);
                _logger.Debug("replace success. " + whose);
            });
    }

    /// <summary>
    /// Has the player prove the account at its provider, then sends that proof to the server.
    /// Neither local store changes, even on success. The stored user must exist, but its id goes
    /// only into the log and the REVOKE_ERROR exception, not to the server.
    /// </summary>
    public IPromise Revoke(AccountType type)
    {
        if (GetAuthUser() is not { } user) return NoUser("revoke");
        var whose = $"for authUserId={user.Id} with accountType={type}";
        _logger.Debug("revoke " + whose);
        return _adapterManager.SignIn(type)
            .Then(credentials =>
            {
                _logger.Debug("sign in success. " + whose);
                return _endpoint.Revoke(type, credentials);
            })
            .Catch(error => Promise<bool>.Rejected(HandleLinkException(error)))
            .Then(revoked =>
            {
                _logger.Debug($"revoke complete with result={revoked}. {whose}");
                if (!revoked) throw new AuthException(AuthResultCode.REVOKE_ERROR, user.Id);
                _logger.Debug("revoke success. " + whose);
            });
    }

    /// <summary>
    /// False also when no list is stored, so Forget then signs out.
    /// </summary>
    public bool HasAccount(AccountType type) => GetAccountList()?.Contains(type) ?? false;

    public List<AccountType>? GetAccountList() => _accountRepository.Get();

    public AuthUser? GetAuthUser() => _authUserService.GetAuthUser();

    /// <summary>Signs out at every provider.</summary>
    public IPromise Logout() => _adapterManager.SignOutAll();

    /// <summary>
    /// Returns a failed promise instead of throwing, so callers meet a missing user in the same
    /// place as a refusal by the server.
    /// </summary>
    private static IPromise NoUser(string operation)
    {
        _logger.Warn(operation + " error. user not found.");
        return Promise.Rejected(new AuthException(AuthResultCode.ACCOUNT_NOT_FOUND));
    }

    /// <summary>
    /// The order of the cases matters: a network error that has an inner exception must match
    /// first, or it would look like a refusal. SignInException wraps the provider's error, so a
    /// failed Google sign-in becomes AUTH_ERROR with the message "Client account sign in fault.
    /// AccountType=GOOGLE" and the adapter's exception as its cause.
    /// </summary>
    private static System.Exception HandleSignInException(System.Exception error) => error switch
    {
        // The connection failed; nobody has refused the sign-in.
        ApiException { FromNetwork: true } => error,
        SignInException { Code: SignInException.CANCELLED } => new AuthException(AuthResultCode.CANCELLED),
        { InnerException: { } inner } => new AuthException(AuthResultCode.AUTH_ERROR, error.Message, inner),
        _ => new AuthException(AuthResultCode.AUTH_ERROR),
    };

    /// <summary>
    /// Differs from HandleSignInException in the last case: the message is fixed and the whole
    /// error becomes the cause, so the SignInException itself stays visible to whoever reads the
    /// chain.
    /// </summary>
    private static System.Exception HandleLinkException(System.Exception error) => error switch
    {
        ApiException { FromNetwork: true } => error,
        SignInException { Code: SignInException.CANCELLED } => new AuthException(AuthResultCode.CANCELLED),
        _ => new AuthException(AuthResultCode.AUTH_ERROR, "Sign in fault", error),
    };

    /// <summary>
    /// Makes the server's user the current one on this device by overwriting both stores. The list
    /// goes first, so if writing it throws, the stored user is still the previous one.
    /// </summary>
    private void Become(AuthUser user, List<AccountType> linked)
    {
        _accountRepository.Set(linked);
        _authUserService.SaveAuthUser(user);
    }
}
