namespace Noxel.Auth;

/// <summary>Signs the player in at the start: as the stored user, else with the device, whose first sign-in makes a new user.</summary>
public sealed class NoxelAuthService
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<NoxelAuthService>();

    [Inject] private IAuthFacade _authFacade = null!;
    private bool _fakeAuth;

    public void Configure(Configuration configuration)
    {
        _fakeAuth = configuration.GetBoolean("fakeAuth");
        ((AuthFacadeImpl)_authFacade).Configure(configuration);
    }

    public IPromise Login()
    {
        _logger.Debug("Auth Login");
        return _authFacade.LoggedIn ? Relogin() : Authenticate();
    }

    /// <summary>Signs in as the stored user. Fails if the server doesn't answer: signing in with the device might make the player somebody else.</summary>
    public IPromise Relogin() => _authFacade.Relogin().Catch(error =>
    {
        if (error is ApiException) return Promise.Rejected(error);
        _logger.Info("relogin fault", error);
        return Authenticate();
    });

    public IPromise Authenticate()
    {
        var accountType = ResolveDefaultAccountType();
        return Authenticate(accountType).Catch(error =>
            NeedAuthWithDevice(error, accountType) ? Authenticate(AccountType.DEVICE) : Promise.Rejected(error));
    }

    public IPromise Authenticate(AccountType accountType)
    {
        _logger.Debug("Auth Authenticate");
        return _authFacade.Authenticate(accountType).Catch(error => error is AuthException { ResultCode: AuthResultCode.ACCOUNT_NOT_FOUND }
            ? _authFacade.Register(accountType)
            : Promise.Rejected(error));
    }

    public bool NeedAuthWithDevice(Exception? exception, AccountType accountType) => accountType != AccountType.DEVICE
        && exception is AuthException { ResultCode: AuthResultCode.AUTH_ERROR or AuthResultCode.CANCELLED };

    public AccountType ResolveDefaultAccountType() => _fakeAuth ? AccountType.FAKE : AccountType.DEVICE;
}
