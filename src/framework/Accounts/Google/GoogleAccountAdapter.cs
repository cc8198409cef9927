/*
 * Signs the player in with Google and turns the user id and id token into AccountCredentials.
 * SignIn opens a promise, Follow brings the end of the provider's task to the main thread, and
 * OnAuthenticationFinished settles the promise. While _signed is true a silent sign-in is tried
 * first, and if it fails, one that asks the player follows under the same promise. Configure has
 * to run before SignIn, which hands the client id on.
 */
namespace Kessor.Auth.Adapter;

/// <summary>The first sign-in of a run asks the player; later ones first try without asking.</summary>
public sealed class GoogleAccountAdapter : IAccountAdapter
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<GoogleAccountAdapter>();

    [Inject] private IGoogleSignIn _googleSignIn = null!;
    private string _webClientId = "";
    private bool _signed;
    private Promise<AccountCredentials>? _promise;

    public void Configure(SceneObject container, Configuration configuration)
    {
        _webClientId = configuration.GetString("google.webClientId") ?? "";
        _logger.Debug("google.webClientId = " + _webClientId);
    }

    /// <summary>Calls during a sign-in get the promise of that sign-in.</summary>
    public IPromise<AccountCredentials> SignIn()
    {
        if (_promise is { Settled: false }) return _promise;
        var promise = _promise = new Promise<AccountCredentials>();
        if (!_googleSignIn.Configured) _googleSignIn.Configure(_webClientId, requestIdToken: true, useGameSignIn: false);
        Follow(_signed ? _googleSignIn.SignInSilently() : _googleSignIn.SignIn());
        return promise;
    }

    public IPromise SignOut()
    {
        // Makes the next SignIn ask the player instead of trying silently.
        _signed = false;
        _googleSignIn.SignOut();
        return Promise.Resolved();
    }

    /// <summary>
    /// Gives -1 when the provider's software throws, as NoGoogleSignIn does.
    /// </summary>
    public int GetPlayServicesAvailabilityCode()
    {
        try
        {
            return _googleSignIn.PlayServicesAvailability();
        }
        catch (System.Exception error)
        {
            _logger.Error("Error on detect PlayService availability", error);
            return -1;
        }
    }

    /// <summary>
    /// The task may end on any thread, so its outcome is queued for the main thread before _signed
    /// and _promise are touched.
    /// </summary>
    private void Follow(Task<GoogleUser> task) =>
        task.ContinueWith(ended => MainThreadDispatcher.EnqueueNextFrame(() => OnAuthenticationFinished(ended)),
            CancellationToken.None, TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);

    private void OnAuthenticationFinished(Task<GoogleUser> task)
    {
        if (task.IsCompletedSuccessfully)
        {
            _signed = true;
            _promise!.Resolve(new AccountCredentials(task.Result.UserId, AccountType.GOOGLE, new() { ["idToken"] = task.Result.IdToken }));
            return;
        }
        // A task that neither succeeded nor was cancelled has failed, so its Exception isn't null
        // here.
        var reason = task.IsCanceled ? "Canceled" : Describe(task.Exception!.InnerException);
        // Only a silent attempt can fail while _signed is true. Clearing it first makes a failure
        // of the second attempt reject the promise instead of starting a third.
        if (_signed)
        {
            _signed = false;
            Follow(_googleSignIn.SignIn());
            return;
        }
        _promise!.Reject(new AdapterException(reason, task.IsCanceled));
    }

    private static string Describe(System.Exception? error)
    {
        if (error is not GoogleSignInException failure)
        {
            _logger.Error("OnAuthenticationFinished null error");
            return "OnAuthenticationFinished Error:  ";
        }
        _logger.Error($"OnAuthenticationFinished SignIn error: status={failure.Status} msg='{failure.Message}'");
        return $"OnAuthenticationFinished Error: {failure.Status} {failure.Message}";
    }
}
