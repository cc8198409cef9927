/*
 * Signs the player in through the platform's Apple software and turns its callbacks into one
 * promise. SignIn creates a manager, has an Updater component on the container object drive it,
 * and tries the quick login if a user is stored, otherwise the full one. Both end in Accept or
 * Fail, which remove the Updater and settle the shared promise. Configure must have set the
 * container object before that.
 */
using System.Text;

namespace Kessor.Auth.Adapter;

/// <summary>The first sign-in on a device asks the player for name and e-mail address; later ones are quick and ask for nothing new.</summary>
public sealed class AppleAccountAdapter : IAccountAdapter
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<AppleAccountAdapter>();

    [Inject] private IAppleSignIn _appleSignIn = null!;
    [Inject] private AppleUserRepository _appleUserRepository = null!;
    private SceneObject _container = null!;
    private IAppleAuthManager _manager = null!;
    private Promise<AccountCredentials>? _promise;

    public void Configure(SceneObject container, Configuration configuration) => _container = container;

    /// <summary>Calls during a sign-in get the promise of that sign-in.</summary>
    public IPromise<AccountCredentials> SignIn()
    {
        // A second attempt would replace the manager and the promise that the callbacks of the
        // running one still rely on.
        if (_promise is { Settled: false }) return _promise;
        if (!_appleSignIn.Supported) return Promise<AccountCredentials>.Rejected(new AdapterException("invalid platform type=" + App.PlatformName));
        var promise = _promise = new Promise<AccountCredentials>();
        _manager = _appleSignIn.CreateManager();
        (_container.Get<Updater>() ?? _container.Add<Updater>()).AppleAuthManager = _manager;
        if (_appleUserRepository.Exists()) SignInWithAppleQuick();
        else SignInWithApple();
        return promise;
    }

    /// <summary>Forgets the user, so that the next sign-in asks for everything again.</summary>
    public IPromise SignOut()
    {
        _appleUserRepository.Delete();
        return Promise.Resolved();
    }

    /// <summary>
    /// On an error the promise stays open and the Updater keeps running, so the full login can go
    /// on with the same manager and settle the same promise. Nothing is remembered on success, as
    /// the user is stored already.
    /// </summary>
    private void SignInWithAppleQuick() => _manager.QuickLogin(
        credential => Accept(credential, "Quick Login with Apple failed ", _ => { }),
        error =>
        {
            _logger.Error($"Quick Login Failed {error.CodeName} {error.Text}");
            SignInWithApple();
        });

    private void SignInWithApple() => _manager.LoginWithAppleId(
        credential => Accept(credential, "Sign in with Apple failed ", user => _appleUserRepository.Set(new AppleUser { UserId = user })),
        error =>
        {
            var message = $"Sign in with Apple failed {error.CodeName} {error.Text}";
            // A cancelled sign-in is no fault, so it is logged as information only, and the flag
            // lets the caller tell it from a real failure.
            var cancelled = error.Code == AppleError.CANCELED;
            if (cancelled) _logger.Info(message);
            else _logger.Error(message);
            Fail(message, cancelled);
        });

    private void Accept(object credential, string fault, Action<string> remember)
    {
        // This also catches null and the other kinds of credential that a quick login may give;
        // they reject the promise without a try at the full login.
        if (credential is not AppleIdCredential apple)
        {
            _logger.Error("appleIdCredential incorrect");
            Fail("appleIdCredential incorrect", cancelled: false);
            return;
        }
        try
        {
            // Built before the user is remembered, so that a credential whose tokens can't be
            // decoded leaves nothing stored and ends in the catch below.
            var credentials = new AccountCredentials(apple.User, AccountType.APPLE, new()
            {
                ["identifyToken"] = Encoding.UTF8.GetString(apple.IdentityToken),
                ["authCode"] = Encoding.UTF8.GetString(apple.AuthorizationCode),
            });
            remember(apple.User);
            EndUpdates();
            _promise!.Resolve(credentials);
        }
        catch (System.Exception error)
        {
            _logger.Error(fault + error.Message);
            Fail(error.Message, cancelled: false);
        }
    }

    private void Fail(string message, bool cancelled)
    {
        EndUpdates();
        _promise!.Reject(new AdapterException(message, cancelled));
    }

    private void EndUpdates() => EngineObject.Destroy(_container.Get<Updater>());
}

/// <summary>Updates the manager every frame during a sign-in, since it answers only from its update.</summary>
public sealed class Updater : SceneComponent
{
    public IAppleAuthManager? AppleAuthManager { get; set; }

    /// <summary>
    /// Does nothing as long as no manager is set.
    /// </summary>
    protected override void OnUpdate() => AppleAuthManager?.Update();
}
