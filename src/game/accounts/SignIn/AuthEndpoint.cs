/*
 * Turns account actions into server calls and their answers into results. Register, Authenticate
 * and Replace share SignIn, which hands the new token to the API client; Login does so itself.
 * Attach, Detach and Revoke leave the token alone, and FetchToken only returns one, for
 * NoxelTokenResolver. A refusal by the server mostly comes back as a result code, so callers must
 * look at it even when the promise resolves.
 */
namespace Noxel.Auth;

/// <summary>The account calls of the game server. Each success gives the API client the user's token.</summary>
public sealed class AuthEndpoint : IAccountEndpoint
{
    /// <summary>
    /// For calls made as a signed-in user; those built by SignInCall use 0 instead.
    /// </summary>
    private const int Resends = 5;

    [Inject] private ApiClient _apiClient = null!;

    /// <summary>
    /// NoxelAuthService gets here when Authenticate reports ACCOUNT_NOT_FOUND. Unlike that call,
    /// this one also sends the platform and the device's data.
    /// </summary>
    public IPromise<AuthResult> Register(AccountCredentials credentials) => SignIn(SignInCall("auth/register")
        .AddParam("accountId", credentials.AccountLogin)
        .AddParam("accountType", (int)credentials.AccountType)
        .AddParam("platform", (int)Config.PlatformType)
        .AddParam("version", Config.Version)
        .AddParam("deviceInfoDto", new DeviceInfo())
        .AddParams(credentials.AccountParams));

    public IPromise<AuthResult> Authenticate(AccountCredentials credentials) => SignIn(SignInCall("auth/authenticate")
        .AddParam("accountId", credentials.AccountLogin)
        .AddParam("accountType", (int)credentials.AccountType)
        .AddParam("version", Config.Version)
        .AddParams(credentials.AccountParams));

    public IPromise<LoginResult> Login(string login, string password) => RequestLogin(login, password).Then(response =>
    {
        // A refusal is a normal result here and leaves the client's token as it was.
        if (response.ResultCode != LoginResultCode.OK) return LoginResult.Error(response.ResultCode);
        // Throw instead of returning an error result, after which the game would forget the stored user: a player whose device
        // account is gone could never sign in again.
        if (response is not { AuthUser: { } user, Token: { } token }) throw new ApiException("The answer to the login lacks the user or the token");
        // Set before the result is returned, so that whatever the caller requests next already
        // goes out as this user.
        _apiClient.SetToken(token.ToToken());
        return LoginResult.Success(user, response.AccountTypes ?? []);
    });

    /// <summary>
    /// Resolves also when the account can't be linked: the result code tells why, and OldUserId may
    /// name the user who owns it.
    /// </summary>
    public IPromise<AttachResult> Attach(string userId, AccountCredentials credentials) =>
        _apiClient.Request<AttachResponse>(LinkCall("auth/attach", credentials, "userId", userId).MaxRetryCount(Resends).Build())
            .Then(response => new AttachResult(response.ResultCode, response.OldUserId));

    /// <summary>Doesn't send the user id: the server knows the user by the token.</summary>
    public IPromise<bool> Detach(string userId, AccountType accountType) => _apiClient.Request<bool>(
        ApiRequest.Create("auth/detach").AddParam("accountType", (int)accountType).MaxRetryCount(Resends).Build());

    /// <summary>
    /// Built as a link call, so it keeps the normal auth, but handled as a sign-in: the token from
    /// the answer takes the place of the current one. The user id travels as "replaceUserId".
    /// </summary>
    public IPromise<AuthResult> Replace(string userId, AccountCredentials credentials) =>
        SignIn(LinkCall("auth/replace", credentials, "replaceUserId", userId));

    public IPromise<bool> Revoke(AccountType accountType, AccountCredentials credentials) =>
        _apiClient.Request<bool>(LinkCall("auth/revoke", credentials).MaxRetryCount(Resends).Build());

    /// <summary>Fails when the server refuses the login. The caller gives the token to the API client.</summary>
    public IPromise<Token> FetchToken(string login, string password) => RequestLogin(login, password).Then(response =>
        response is { ResultCode: LoginResultCode.OK, Token: { } token }
            ? token.ToToken()
            : throw new TokenException($"fetch token error. resultCode={response.ResultCode}"));

    /// <summary>
    /// These calls are what obtains a token, so they must not depend on having one. They are not
    /// resent on failure; the caller decides what comes next.
    /// </summary>
    private static ApiRequest.Builder SignInCall(string path) => ApiRequest.Create(path).IgnoreAuth().IgnoreProtection().MaxRetryCount(0);

    /// <summary>
    /// The field for the user id differs from call to call: "userId" for Attach, "replaceUserId"
    /// for Replace. Revoke passes none, and the parameter is then left out altogether.
    /// </summary>
    private static ApiRequest.Builder LinkCall(string path, AccountCredentials credentials, string? userField = null, string? userId = null)
    {
        var call = ApiRequest.Create(path);
        if (userField != null) call.AddParam(userField, userId);
        return call.AddParam("accountId", credentials.AccountLogin)
            .AddParam("accountType", (int)credentials.AccountType)
            .AddParams(credentials.AccountParams);
    }

    /// <summary>
    /// Shared by Login and FetchToken, which differ only in what they do with the answer. The login
    /// is the stored user's and is sent as "userId", not as "accountId".
    /// </summary>
    private IPromise<LoginResponse> RequestLogin(string login, string password) => _apiClient.Request<LoginResponse>(SignInCall("auth/login")
        .AddParam("userId", login)
        .AddParam("password", password)
        .AddParam("version", Config.Version)
        .Build());

    private IPromise<AuthResult> SignIn(ApiRequest.Builder call) => _apiClient.Request<AuthResponse>(call.Build()).Then(response =>
    {
        if (response.ResultCode != AuthResultCode.OK) return AuthResult.Error(response.ResultCode);
        // OK without a user or a token is turned into AUTH_ERROR, so a successful result always
        // has a user and the client a token. Login throws in the same case.
        if (response is not { AuthUser: { } user, TokenInfo: { } token }) return AuthResult.Error(AuthResultCode.AUTH_ERROR);
        _apiClient.SetToken(token.ToToken());
        return AuthResult.Success(user, response.AccountTypes ?? []);
    });
}
