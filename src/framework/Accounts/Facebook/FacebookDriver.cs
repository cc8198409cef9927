/*
 * Wraps the callbacks of the Facebook software in promises. Login runs Init, then renews the token
 * of a player who is logged in or else opens the login, and Keep stores the token that comes back.
 * Requests for the profile and for friends go through Request, which logs in first, while
 * purchases and events only need Init. The software itself holds the login state, and the stored
 * token tells Logout that a login from an earlier run may still exist. Configure should run before
 * the rest, since it sets the permissions and the fields to ask for.
 */
using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;

namespace Kessor.Auth.Driver;

/// <summary>Logs the player in at the social network, and reads the player's profile and the friends who play the game too.</summary>
public sealed partial class FacebookDriver : ISocialDriver
{
    public const string FRIENDS_PERMISSION = "user_friends";

    private static readonly string[] _defaultUserFields = ["first_name", "last_name", "email", "picture", "birthday", "link", "gender"];
    private static readonly string[] _defaultFriendsFields = ["first_name", "last_name"];
    private static readonly IVantorLogger _logger = LoggerFactory.GetLogger<FacebookDriver>();

    [Inject] private IFacebookSdk _sdk = null!;
    [Inject] private FbSocialTokenRepository _tokenRepository = null!;
    /// <summary>
    /// The defaults hold until Configure finds a setting of its own for the list.
    /// </summary>
    private string[] _selfUserFields = _defaultUserFields;
    private string[] _friendsFields = _defaultFriendsFields;

    /// <summary>Tells the log lines of one driver from those of another.</summary>
    private string _logId = "";

    /// <summary>What the game asks the player's permission to read.</summary>
    public IReadOnlyList<string> Permissions { get; private set; } = [];

    /// <summary>
    /// Initialized is asked first, so that software that hasn't started is never asked about a
    /// login.
    /// </summary>
    public bool LoggedIn => _sdk.Initialized && _sdk.LoggedIn;

    /// <summary>
    /// The fields "first_name" and "last_name" give "&amp;fields=first_name,last_name". The leading
    /// "&amp;" means that the query must already have a parameter before it, as it has in Request.
    /// </summary>
    public static string ConvertFields(IEnumerable<string> fields) => "&fields=" + string.Join(',', fields);

    public void Configure(Configuration configuration)
    {
        _logId = Guid.NewGuid().ToString();
        // Without this setting no permission is asked for, and GetAppFriends then gives null
        // without a request.
        Permissions = ReadList(configuration, "fb.driver.permissions") ?? [];
        _selfUserFields = ReadList(configuration, "fb.driver.userFields") ?? _defaultUserFields;
        _friendsFields = ReadList(configuration, "fb.driver.friendsFields") ?? _defaultFriendsFields;
    }

    /// <summary>Starts the social network's software. All other calls do this first.</summary>
    public IPromise Init()
    {
        _logger.Debug($"start init {_sdk.Initialized} logid={_logId}");
        if (_sdk.Initialized) return Promise.Resolved();
        var ready = new Promise();
        _sdk.Init(
            () =>
            {
                _logger.Debug($"init result {_sdk.Initialized} logId={_logId}");
                // The callback alone doesn't mean success, so the state is read again before the
                // promise is settled.
                if (!_sdk.Initialized)
                {
                    ready.Reject(new FacebookException("Failed to Initialize the Facebook SDK", "Facebook not initialized", false));
                    return;
                }
                _sdk.ActivateApp();
                ready.Resolve();
            },
            hidden => _logger.Debug($"game hidden {hidden} logId={_logId}"));
        return ready;
    }

    /// <summary>A player who is already logged in is asked again only when the social network doesn't renew the token.</summary>
    public IPromise<FbSocialToken> Login()
    {
        _logger.Debug("start login logId=" + _logId);
        return Init().Then(() =>
        {
            _logger.Debug("init complete logId=" + _logId);
            // Read only after Init, because LoggedIn is false until the software has started.
            if (LoggedIn) return Refresh();
            _logger.Debug("login can't logedIn  logId=" + _logId);
            return LoginImmediate();
        });
    }

    /// <summary>
    /// Opens the login without calling Init, so the software must be running already, as it is when
    /// Login or Refresh comes here.
    /// </summary>
    public IPromise<FbSocialToken> LoginImmediate()
    {
        _logger.Debug("start login FB logId=" + _logId);
        var loggedIn = new Promise<FbSocialToken>();
        _sdk.LogInWithReadPermissions(Permissions, answer =>
        {
            // The software's own state decides, not the answer. Not logged in gives a
            // FacebookException that carries the cancelled flag, logged in with a token succeeds,
            // and logged in without a token is an error of another type, which
            // FacebookAccountAdapter doesn't report as cancelled.
            if (!_sdk.LoggedIn)
            {
                var message = $"failed to login error: '{answer.Error}' rawResult: '{Mask(answer.RawResult)}'";
                loggedIn.Reject(new FacebookException(message, answer.Error, answer.Cancelled));
            }
            else if (answer.AccessToken is { } token)
            {
                _logger.Debug("login FB success logId=" + _logId);
                loggedIn.Resolve(Keep(token));
            }
            else
            {
                loggedIn.Reject(new NullReferenceException("Facebook loggedIn, but no access token. "
                    + $"error: '{answer.Error}' rawResult: '{Mask(answer.RawResult)}' cancelled={answer.Cancelled}"));
            }
        });
        return loggedIn;
    }

    /// <summary>Logs the player out. This also ends a login from an earlier run of the game, which the social network's software remembers.</summary>
    public IPromise Logout()
    {
        _logger.Debug("start logout logId=" + _logId);
        // Init is needed only if a stored token hints at an earlier login. Its failure is turned
        // into false so that LogoutNow runs in either case; there LoggedIn is then false, and the
        // logout resolves at once.
        return _sdk.Initialized || !_tokenRepository.Exists() ? LogoutNow() : Init().Then(() => true).Catch(_ => false).Then(_ => LogoutNow());
    }

    /// <summary>
    /// A failure is logged and then passed on, unlike in GetAppFriends, because a sign-in can't do
    /// without the profile.
    /// </summary>
    public IPromise<SocialUser> GetUserInfo() => Request<FacebookUser>("/me", _selfUserFields)
        .Then(user => (SocialUser)user)
        .Catch(error =>
        {
            _logger.Warn(Describe("Attempt to get facebook user info failed", error));
            return Promise<SocialUser>.Rejected(error);
        });

    /// <summary>Gives null when the player isn't logged in: the list of friends is no reason to ask for a login.</summary>
    public IPromise<SocialFriends?> GetAppFriends()
    {
        _logger.Debug("start get app friends logId=" + _logId);
        // Checked before Init, so that the software isn't started for a list that the game has no
        // permission to read.
        if (!Permissions.Contains(FRIENDS_PERMISSION)) return Promise<SocialFriends?>.Resolved(null);
        // Request would log the player in by itself, hence the check of LoggedIn before it. Errors
        // end as null too, so callers can't tell them from a missing login.
        return Init()
            .Then(() => LoggedIn
                ? Request<FacebookFriends>("/me/friends", _friendsFields).Then(friends => (SocialFriends?)friends)
                : Promise<SocialFriends?>.Resolved(null))
            .Catch(error =>
            {
                var what = error is FacebookException ? "Attempt to get facebook friends failed" : "Attempt to get facebook friends failed with nonfacebook exception";
                _logger.Warn(Describe($"{what} logId={_logId}", error));
                return (SocialFriends?)null;
            });
    }

    /// <summary>Throws at once: this network doesn't reveal a player's groups, so a call is a programming error.</summary>
    public IPromise<SocialGroups> GetAppGroups()
    {
        _logger.Warn("not realised logId=" + _logId);
        throw new NotImplementedException("This network has no groups to tell");
    }

    /// <summary>
    /// Returns before anything is sent: Report waits for Init, and the caller doesn't learn the
    /// outcome.
    /// </summary>
    public void LogPurchase(float amount, string currency, IReadOnlyDictionary<string, object>? parameters = null)
    {
        _logger.Debug("start log purchase logId=" + _logId);
        Report(() => _sdk.LogPurchase(amount, currency, parameters));
    }

    public void SendEvent(string eventId, float? valueToSum = null, IReadOnlyDictionary<string, object>? parameters = null)
    {
        _logger.Debug("start send event logId=" + _logId);
        Report(() => _sdk.LogAppEvent(eventId, valueToSum, parameters));
    }

    /// <summary>
    /// The promise resolves once LoggedIn has turned false, which is checked from the next frame
    /// on. When nobody is logged in, the stored token is left alone.
    /// </summary>
    private IPromise LogoutNow()
    {
        if (!LoggedIn) return Promise.Resolved();
        _sdk.LogOut();
        _tokenRepository.Delete();
        var loggedOut = new Promise();
        WaitLogout(loggedOut);
        _logger.Debug("logout finished logId=" + _logId);
        return loggedOut;
    }

    /// <summary>
    /// Splits at commas and spaces: "email, gender" gives "email" and "gender". A missing setting
    /// gives null, which makes Configure use its default, whereas a setting of separators alone
    /// gives an empty list, which is used as it is.
    /// </summary>
    private static string[]? ReadList(Configuration configuration, string key) =>
        configuration.GetString(key)?.Split([',', ' '], StringSplitOptions.RemoveEmptyEntries);

    private static LogRecord Describe(string message, System.Exception error)
    {
        var record = LogRecord.Create(message).Exception(error);
        return error is FacebookException facebook ? record.Tag("connectErrorMessage", facebook.ErrorReason).Tag("connectErrorUnknown", "true") : record;
    }

    /// <summary>Hides tokens and codes in the answer to a login before it is logged.</summary>
    private static string Mask(string? rawResult) => Secret().Replace(rawResult ?? "", "***");

    /// <summary>
    /// The name before the value is only looked at, not matched, so it stays readable:
    /// "access_token=abc&amp;x=1" becomes "access_token=***&amp;x=1". A value ends at a quote,
    /// "&amp;", white space, a comma or "}", which covers both query strings and JSON.
    /// </summary>
    [GeneratedRegex("""(?<=(token|code|signed_request)["']?\s*[=:]\s*["']?)[^"'&\s,}]+""", RegexOptions.IgnoreCase)]
    private static partial Regex Secret();

    /// <summary>Events that can't be sent are dropped.</summary>
    private void Report(Action send) => Init().Done(send, error => _logger.Debug($"not sent: {error.Message} logId={_logId}"));

    /// <summary>
    /// Expects a player who is logged in. If no token comes back, the result of a new login settles
    /// the same promise. That must be LoginImmediate, since Login would come back here for as long
    /// as LoggedIn is true.
    /// </summary>
    private IPromise<FbSocialToken> Refresh()
    {
        _logger.Debug("start already loggedin, refresh token logId=" + _logId);
        var loggedIn = new Promise<FbSocialToken>();
        _sdk.RefreshAccessToken(answer =>
        {
            if (_sdk.LoggedIn && answer.AccessToken is { } token)
            {
                _logger.Debug("token refreshed successefully logId=" + _logId);
                loggedIn.Resolve(Keep(token));
                return;
            }
            _logger.Debug("login can't logedIn on refresh token logId=" + _logId);
            LoginImmediate().Done(loggedIn.Resolve, loggedIn.Reject);
        });
        return loggedIn;
    }

    /// <summary>
    /// Storing the token is what lets Logout in a later run know that there is a login to end.
    /// </summary>
    private FbSocialToken Keep(FacebookAccessToken accessToken)
    {
        var token = FbSocialToken.Create(accessToken);
        _tokenRepository.Set(token);
        return token;
    }

    /// <summary>
    /// Queues itself again for each frame in which the player is still logged in, so the wait
    /// doesn't block the game. There is no limit on the number of frames.
    /// </summary>
    private void WaitLogout(Promise loggedOut) => MainThreadDispatcher.EnqueueNextFrame(() =>
    {
        if (LoggedIn) WaitLogout(loggedOut);
        else loggedOut.Resolve();
    });

    /// <summary>
    /// Logs in first, which for a logged-in player means renewing the token before each request. No
    /// answer and an answer with an error both reject with a FacebookException; otherwise a new T
    /// reads its values from the JSON.
    /// </summary>
    private IPromise<T> Request<T>(string path, string[] fields) where T : ISocialResponse, new()
    {
        _logger.Debug("start reques logId=" + _logId);
        return Login().Then(_ =>
        {
            // The path "/me" with the fields "first_name" and "email" gives
            // "/me?locale=en_US&fields=first_name,email"; with no fields the last part is left
            // out.
            var query = path + "?locale=en_US" + (fields.Length > 0 ? ConvertFields(fields) : "");
            var answered = new Promise<FacebookAnswer>();
            _sdk.Get(query, answer =>
            {
                if (answer == null) answered.Reject(new FacebookException("response is null url=" + query, "null responce", false));
                else if (!string.IsNullOrEmpty(answer.Error)) answered.Reject(new FacebookException($"response error {answer.Error} url={query}", answer.Error, false));
                else answered.Resolve(answer);
            });
            return answered.Then(answer =>
            {
                var response = new T();
                response.FromResponse(JObject.Parse(answer.RawResult));
                return response;
            });
        });
    }
}
