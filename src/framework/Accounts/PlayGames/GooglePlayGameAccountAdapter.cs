/*
 * Turns a Play Games sign-in into AccountCredentials that hold the id token and a server code.
 * SignIn has the platform authenticate the player or, when that is already done, only fetches a
 * new server code. The last credentials stay in _account until SignOut, and the Account property
 * can also build them from the platform's current values.
 */
namespace Kessor.Auth.Adapter;

public sealed class GooglePlayGameAccountAdapter : IAccountAdapter
{
    /// <summary>
    /// Compared with the platform's whole error text; any other text is reported as a fault, not as
    /// a cancellation.
    /// </summary>
    private const string AuthCancelled = "Authentication canceled";

    [Inject] private IPlayGames _playGames = null!;
    private AccountCredentials? _account;

    /// <summary>The last credentials, or new ones made from what the platform knows; null when it knows too little.</summary>
    public AccountCredentials? Account => _account ??=
        _playGames is { UserId: { Length: > 0 } id, IdToken: { Length: > 0 } token, ServerAuthCode: { Length: > 0 } code } ? Credentials(id, token, code) : null;

    public void Configure(SceneObject container, Configuration configuration)
    {
    }

    public IPromise<AccountCredentials> SignIn() => _playGames.Authenticated ? UpdateAccount() : SignInToGoogleAccount();

    public IPromise SignOut()
    {
        _playGames.SignOut();
        _account = null;
        return Promise.Resolved();
    }

    private static AccountCredentials Credentials(string? userId, string? idToken, string? authCode) =>
        new(userId ?? "", AccountType.GOOGLE_PLAY_GAMES, new() { ["tokenId"] = idToken, ["authCode"] = authCode });

    private Promise<AccountCredentials> SignInToGoogleAccount()
    {
        var signedIn = new Promise<AccountCredentials>();
        _playGames.Authenticate((success, error) =>
        {
            if (success) signedIn.Resolve(_account = Credentials(_playGames.UserId, _playGames.IdToken, _playGames.ServerAuthCode));
            else if (error == AuthCancelled) signedIn.Reject(new AdapterException("auth google play user cancelled", cancelled: true));
            else signedIn.Reject(new AdapterException("auth google play fault " + error));
        });
        return signedIn;
    }

    /// <summary>Gets a new server code, because a server can use each code only once.</summary>
    private Promise<AccountCredentials> UpdateAccount()
    {
        var updated = new Promise<AccountCredentials>();
        // Account serves only as a check here: the new credentials take the user id and id token
        // from the platform again.
        if (Account == null) Fail("account");
        else _playGames.GetAnotherServerAuthCode(code =>
        {
            if (string.IsNullOrEmpty(code)) Fail("authCode");
            else updated.Resolve(_account = Credentials(_playGames.UserId, _playGames.IdToken, code));
        });
        return updated;

        void Fail(string missing)
        {
            // Drops the cached credentials and signs out at the platform, so that the next SignIn
            // can take the full path instead of ending here again.
            SignOut().Done();
            updated.Reject(new AdapterException($"Social Local User authenticated, but {missing} is null"));
        }
    }
}
