/*
 * Signs the player in to the imitated network by calls to the game server, and hands the results
 * to callbacks in the form that IFacebookSdk asks for. A sign-in loads the people, lets the player
 * pick one in DevNetworkWindow, and requests a login as that person. LogIn stores each login that
 * arrives, and later calls read the token from that store. A refresh replaces the stored login,
 * and signing out deletes it.
 */
using Newtonsoft.Json.Linq;

namespace Noxel.Auth.DevNetwork;

public sealed record DevNetworkPerson(string Id, string Name);

/// <param name="Expires">Unix seconds.</param>
public sealed record DevNetworkLogin(string UserId, string Token, long Expires)
{
    /// <summary>
    /// A record's generated text would list the token, so a login that lands in a log or a message
    /// shows only its type name.
    /// </summary>
    public override string ToString() => nameof(DevNetworkLogin);
}

public sealed class DevNetworkLoginRepository() : ProtectedSingleRepository<DevNetworkLogin>("devNetwork");

/// <summary>Signs the player in to the social network that a game server can imitate for trials. He chooses as which of its invented people.</summary>
public sealed class DevNetworkSdk : IFacebookSdk
{
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<DevNetworkSdk>();

    [Inject] private ApiClient _apiClient = null!;
    [Inject] private UIService _uiService = null!;

    // Stored, so that the player stays signed in after a restart, as in a real social network.
    private readonly DevNetworkLoginRepository _login = new();
    /// <summary>
    /// Held in memory only, unlike the login: after a restart, a refresh reports an empty list
    /// until the player signs in again.
    /// </summary>
    private IReadOnlyList<string> _permissions = [];

    public bool Initialized { get; private set; }
    public bool LoggedIn => _login.Exists();

    public void Init(Action onComplete, Action<bool> onHideGame)
    {
        Initialized = true;
        onComplete();
    }

    public void ActivateApp()
    {
    }

    public void LogInWithReadPermissions(IReadOnlyList<string> permissions, Action<FacebookLogin> onComplete)
    {
        _permissions = permissions;
        Ask<List<DevNetworkPerson>>("people").Then(Choose).Done(
            person =>
            {
                // Null comes from the window's button for nobody. It ends the sign-in as
                // cancelled, without asking the server for a login.
                if (person == null) onComplete(new FacebookLogin(null, "cancelled", Cancelled: true));
                else LogIn(Ask<DevNetworkLogin>("login", ("personId", person.Id)), onComplete);
            },
            error => onComplete(new FacebookLogin(null, error.Message)));
    }

    public void RefreshAccessToken(Action<FacebookLogin> onComplete) => LogIn(Ask<DevNetworkLogin>("refresh", Token), onComplete);

    public void LogOut() => _login.Delete();

    /// <summary>
    /// Only two questions are told apart: "/me/friends?limit=5" asks the server for "friends", and
    /// any other query, such as "/me?fields=name", for "me".
    /// </summary>
    public void Get(string query, Action<FacebookAnswer?> onComplete) => Ask<JObject>(query.StartsWith("/me/friends", StringComparison.Ordinal) ? "friends" : "me", Token).Done(
        answer => onComplete(new FacebookAnswer(null, answer.ToString())),
        error => onComplete(new FacebookAnswer(error.Message, "")));

    public void LogAppEvent(string eventId, float? valueToSum, IReadOnlyDictionary<string, object>? parameters) => _logger.Debug("event " + eventId);

    public void LogPurchase(float amount, string currency, IReadOnlyDictionary<string, object>? parameters) => _logger.Debug($"purchase {amount} {currency}");

    private (string, object?) Token => ("token", _login.Get()?.Token);

    private void LogIn(IPromise<DevNetworkLogin> answer, Action<FacebookLogin> onComplete) => answer.Done(
        login =>
        {
            // Stored before the callback runs, so that LoggedIn is already true for the caller.
            _login.Set(login);
            onComplete(new FacebookLogin(new FacebookAccessToken(login.Token, login.UserId, DateTimeOffset.FromUnixTimeSeconds(login.Expires).UtcDateTime, _permissions)));
        },
        error =>
        {
            // The login is over only if the server says so, not if it can't be reached.
            if (error is ApiException { FromNetwork: false }) _login.Delete();
            onComplete(new FacebookLogin(null, error.Message));
        });

    /// <summary>Lets the player choose one of the imitated network's people. Null when he cancels.</summary>
    private IPromise<DevNetworkPerson?> Choose(List<DevNetworkPerson> people)
    {
        var chosen = new Promise<DevNetworkPerson?>();
        // A click in the window resolves the promise. The Catch covers a window that can't be
        // created, which would otherwise leave the caller waiting forever.
        _uiService.Create<DevNetworkWindow>(UiModel.Create<DevNetworkWindow>(people, (Action<DevNetworkPerson?>)chosen.Resolve)).Catch(error =>
        {
            chosen.Reject(error);
        }).Done();
        return chosen;
    }

    private IPromise<T> Ask<T>(string what, params (string Name, object? Value)[] fields)
    {
        // IgnoreProtection makes SignApiFilter skip the signature. Failures reach the caller
        // through the promise, and each caller turns them into its own callback's error.
        var call = ApiRequest.Create("network/" + what).IgnoreAuth().IgnoreProtection().MaxRetryCount(1).FireOnError(false);
        foreach (var (name, value) in fields) call.AddParam(name, value);
        return _apiClient.Request<T>(call.Build());
    }
}
